import type { ReactNode } from "react";
import type { StyleProp, TextStyle, ViewStyle } from "react-native";

import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Text } from "@tarvik/rn-components/Text";
import { Paragraph } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

export interface OpeningHoursTagProps {
  text?: string;
  extra?: string | null;
  color?: string;
  /** Shown between the two texts. */
  divider?: ReactNode;
  size?: "xs" | "sm";
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
  textStyle?: StyleProp<TextStyle>;
  extraStyle?: StyleProp<TextStyle>;
}

/** "Open now Closes at 6 PM" */
export function OpeningHoursTag({
  text,
  extra,
  color,
  divider,
  size = "xs",
  numberOfLines = 1,
  style,
  textStyle,
  extraStyle,
}: OpeningHoursTagProps) {
  if (!text) return null;
  return (
    <Paragraph
      numberOfLines={numberOfLines}
      size={size === "xs" ? 2 : 1}
      style={[{ color }, style]}
    >
      <Text style={textStyle}>{text}</Text>
      {divider}
      {extra ? <Text style={[tw`text-neutral-800`, extraStyle]}> {extra}</Text> : null}
    </Paragraph>
  );
}

interface SkeletonProps {
  size?: "xs" | "sm";
  style?: StyleProp<ViewStyle>;
}

export function OpeningHoursTagSkeleton({ size = "xs", style }: SkeletonProps) {
  return <Skeleton style={[tw`w-24 ${size === "xs" ? "h-3.5" : "h-4"}`, style]} />;
}
