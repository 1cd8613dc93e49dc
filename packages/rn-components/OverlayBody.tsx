import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from "react-native";
import type { ReactNode } from "react";

import { tw } from "@tarvik/theme/tw";

import { useScrollStop } from "./useScrollStop";

interface OverlayBodyProps {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * The part between an overlay's header and its buttons. It scrolls if there is too little room. If
 * `style` allows it to shrink, it doesn't, because the content then has its own list.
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
