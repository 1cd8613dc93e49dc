import { View } from "react-native";
import History from "lucide-react-native/icons/history";
import X from "lucide-react-native/icons/x";

import { useSearchHistory } from "@/features/customer";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { PlaceListItem, type PlaceRecord } from "@tarvik/rn-components/PlaceList";
import { SmallPressable } from "@tarvik/rn-components/SmallPressable";
import { Title5 } from "@tarvik/rn-components/typography";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";

/** The places of the last searches, the latest first. */
export function SearchHistory({ onPress }: { onPress: (place: PlaceRecord) => void }) {
  const { t } = useTranslation();
  const { searchHistoryList: searches, removeSearch } = useSearchHistory();
  if (searches.length === 0) return null;
  return (
    <View style={tw`mt-3`}>
      <Title5 level={3} style={tw`text-black`}>
        {t("cmp.searchHistory.title")}
      </Title5>
      {searches.map((search) => (
        <View key={search.id} style={tw`flex-row items-center`}>
          <PlaceListItem
            {...search}
            icon={<History />}
            onPress={onPress}
            style={tw`w-auto shrink grow`}
          />
          <SmallPressable
            accessibilityLabel={`${t("modal.searchFiltersModal.clear")} ${search.title}`}
            accessibilityRole="button"
            onPress={() => removeSearch(search.id)}
            room={4}
            style={tw`h-10 w-10 items-center justify-center`}
          >
            <X color={theme.color("neutral-800")} size={18} />
          </SmallPressable>
        </View>
      ))}
    </View>
  );
}
