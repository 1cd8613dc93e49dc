import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { Text } from "./Text";

export interface BadgeProps {
  /** Without a text the badge is a dot. */
  text?: ReactNode;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

export function Badge({ text, style, textStyle }: BadgeProps) {
  const shape = text ? "px-1.5 py-1" : "max-w-[6px] p-[3px]";
  return (
    <View style={[tw`rounded-md bg-coral-700 ${shape}`, style]}>
      {text ? (
        <Text style={[tw`text-[10px] font-semibold uppercase text-white`, textStyle]}>{text}</Text>
      ) : null}
    </View>
  );
}
