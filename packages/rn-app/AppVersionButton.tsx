import type { StyleProp, TextStyle } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Text } from "@tarvik/rn-components/Text";
import { tw } from "@tarvik/theme/tw";

import { Updates } from "./updates";

interface Props {
  onPress?: () => void;
  disabled?: boolean;
  textStyle?: StyleProp<TextStyle>;
}

export function AppVersionButton({ onPress, disabled = true, textStyle }: Props) {
  const { t } = useTranslation("rn-app");
  const { nativeVersion, otaUpdateId } = Updates;
  const update = otaUpdateId ? `(${otaUpdateId.split("-")[0]})` : "";
  return (
    <Text
      accessibilityRole={disabled ? "text" : "button"}
      onPress={disabled ? undefined : onPress}
      style={[textStyle, tw`mt-1 text-xs text-neutral-800`]}
      testID="app-version"
    >
      {t("cmp.appVersion.label", { version: `${nativeVersion ?? "web"} ${update}` })}
    </Text>
  );
}
