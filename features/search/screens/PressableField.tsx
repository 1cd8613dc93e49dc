import type { ReactNode } from "react";
import { Pressable, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { Label2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface PressableFieldProps {
  testID: string;
  icon: ReactNode;
  value?: ReactNode;
  /** Shown while there is no value. */
  placeholder?: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  numberOfLines?: number;
}

/** Looks like a field, and opens the sheet in which it is filled in. */
export function PressableField({
  testID,
  icon,
  value,
  placeholder,
  onPress,
  style,
  textStyle,
  numberOfLines = 1,
}: PressableFieldProps) {
  return (
    <Pressable
      accessibilityHint={placeholder}
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [
        tw`min-h-12 flex-row items-center gap-2 px-4 py-2 ${pressed ? "opacity-60" : ""}`,
        style,
      ]}
      testID={testID}
    >
      {icon}
      {typeof value === "object" ? (
        value
      ) : (
        <Label2 numberOfLines={numberOfLines} style={[tw`shrink text-black`, textStyle]}>
          {value || placeholder}
        </Label2>
      )}
    </Pressable>
  );
}
