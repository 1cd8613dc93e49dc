import { View } from "react-native";
import Heart from "lucide-react-native/icons/heart";

import { useIsFavoriteStore } from "@/features/customer";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";

/** The heart on the picture of a favourite store, as on the map. */
export function FavoriteMark({ storeId }: { storeId: string }) {
  const { t } = useTranslation();
  const isFavorite = useIsFavoriteStore()(storeId);
  if (!isFavorite) return null;
  const color = theme.color("coral-700");
  return (
    <View
      accessibilityLabel={t("screen.settingsScreen.favoritesV2")}
      accessibilityRole="image"
      style={tw`absolute left-1.5 top-1.5 h-6 w-6 items-center justify-center rounded-full bg-white shadow`}
      testID="favorite-mark"
    >
      <Heart color={color} fill={color} size={14} />
    </View>
  );
}
