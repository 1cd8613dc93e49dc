import type { StyleProp, TextStyle } from "react-native";

import { Text } from "@tarvik/rn-components/Text";
import { tw } from "@tarvik/theme/tw";

import { Updates } from "./updates";

interface Props {
  onPress?: () => void;
  disabled?: boolean;
  textStyle?: StyleProp<TextStyle>;
}

export function AppVersionButton({ onPress, disabled = true, textStyle }: Props) {
  const { nativeVersion, otaUpdateId } = Updates;
  const update = otaUpdateId ? `(${otaUpdateId.split("-")[0]})` : "";
  return (
    <Text
      accessibilityRole={disabled ? "text" : "button"}
      onPress={disabled ? undefined : onPress}
      style={[textStyle, tw`mt-1 text-xs text-neutral-800`]}
      testID="app-version"
    >
      {`App version: ${nativeVersion ?? "web"} ${update}`}
    </Text>
  );
}
