import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from "react-native";
import type { ReactNode } from "react";

import { tw } from "@tarvik/theme/tw";

import { useScrollStop } from "./useScrollStop";

interface OverlayBodyProps {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * What stands between an overlay's header and its actions. It scrolls when large type or a low
 * window leave too little room; content that may shrink brings a list of its own.
 */
export function OverlayBody({ style, children }: OverlayBodyProps) {
  const scrollStop = useScrollStop();
  const { flex, flexShrink } = StyleSheet.flatten(style) ?? {};
  if (flex || flexShrink) return <View style={[tw`w-full`, style]}>{children}</View>;
  return (
    <ScrollView
      {...scrollStop}
      bounces={false}
      contentContainerStyle={style}
      keyboardShouldPersistTaps="handled"
      style={tw`w-full shrink grow-0`}
    >
      {children}
    </ScrollView>
  );
}
