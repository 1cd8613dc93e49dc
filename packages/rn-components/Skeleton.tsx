import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { View, type StyleProp, type ViewStyle } from "react-native";

export interface SkeletonProps {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A grey block that is shown while something loads. */
export function Skeleton({ style, children }: SkeletonProps) {
  return <View style={[tw`rounded bg-neutral-100 shadow-none`, style]}>{children}</View>;
}
