import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { Text } from "./Text";

const backgrounds = {
  grey: "bg-neutral-100",
  red: "bg-red-200",
  yellow: "bg-yellow-200",
  purple: "bg-purple-100",
  purpleFilled: "bg-purple-700",
  pink: "bg-pink-100",
  blue: "bg-blue-100",
  green: "bg-green-200",
  primary: "bg-primary-100",
  mint: "bg-mint-100",
};

const sizes = {
  sm: { box: "px-2.5 py-1.5", text: "text-sm" },
  xs: { box: "px-1.5 pb-1 pt-0.5", text: "text-[10px] leading-[14px]" },
};

export type TagColor = keyof typeof backgrounds;

export interface TagProps {
  text?: ReactNode;
  size?: keyof typeof sizes;
  color?: TagColor;
  disabled?: boolean;
  numberOfLines?: number;
  viewStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A coloured pill with a short text. */
export function Tag({
  text,
  size = "sm",
  color = "grey",
  disabled = false,
  numberOfLines,
  viewStyle,
  textStyle,
}: TagProps) {
  const textColor = disabled
    ? "text-neutral-300"
    : color === "purpleFilled"
      ? "text-white"
      : "text-neutral-900";
  const background = disabled ? "bg-neutral-100" : (backgrounds[color] ?? "");
  return (
    <View
      aria-disabled={disabled}
      style={[tw`rounded-md ${sizes[size].box} ${background}`, viewStyle]}
    >
      <Text
        numberOfLines={numberOfLines}
        style={[tw`text-center ${sizes[size].text} ${textColor}`, textStyle]}
      >
        {text}
      </Text>
    </View>
  );
}
