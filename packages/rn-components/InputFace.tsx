import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { Text, type TextProps } from "./Text";

const TEXT_KEYS = [
  "color",
  "fontFamily",
  "fontSize",
  "fontWeight",
  "letterSpacing",
  "lineHeight",
  "textAlign",
  "textTransform",
] as const satisfies (keyof TextStyle)[];

export interface InputFaceProps extends Omit<TextProps, "children"> {
  /** Styles for the frame and for the text together, as a text field has them. */
  style: StyleProp<TextStyle>;
  value?: string;
  placeholder?: string;
  placeholderTextColor: string;
  children?: ReactNode;
}

/**
 * Looks like a text field, but is none. A real one inside a button would confuse screen readers,
 * and could open the keyboard.
 */
export function InputFace({
  style,
  value,
  placeholder,
  placeholderTextColor,
  children,
  ...props
}: InputFaceProps) {
  const frame = { ...StyleSheet.flatten(style) };
  const text: Record<string, unknown> = {};
  for (const key of TEXT_KEYS) {
    text[key] = frame[key];
    delete frame[key];
  }
  return (
    <View style={[tw`justify-center`, frame as ViewStyle]}>
      <Text
        numberOfLines={1}
        selectable={false}
        {...props}
        style={[text, !value && [tw`font-normal`, { color: placeholderTextColor }]]}
      >
        {value || placeholder}
      </Text>
      {children}
    </View>
  );
}
