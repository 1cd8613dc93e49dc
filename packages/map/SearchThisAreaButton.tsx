import { useSafeAreaInsets } from "react-native-safe-area-context";
import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Chip } from "@tarvik/rn-components/Chip";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { tw } from "@tarvik/theme/tw";

interface SearchThisAreaButtonProps {
  onPress: () => void;
  customSpacing?: number;
}

export function SearchThisAreaButton({ onPress, customSpacing = 0 }: SearchThisAreaButtonProps) {
  const { t } = useTranslation("map");
  const { top } = useSafeAreaInsets();
  const start = prefixMatchSmallOrNative() ? top + 120 : 32;
  return (
    <View
      style={[
        tw`absolute inset-x-0 z-10 items-center`,
        { top: start + customSpacing, pointerEvents: "box-none" },
      ]}
    >
      <Chip onPress={onPress} style={tw`self-center border-0 bg-white shadow-lg`}>
        {t("controls.searchThisArea")}
      </Chip>
    </View>
  );
}
