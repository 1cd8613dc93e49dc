import { tw } from "@tarvik/theme/tw";
import { useEffect, useRef } from "react";
import { Pressable, View } from "react-native";

import { motion } from "./motion";

export interface ModalBackdropProps {
  visible: boolean;
  onPress?: () => void;
  /** Dims nothing but still takes taps. */
  transparent?: boolean;
  animated?: boolean;
}

/** The second tap of people who always tap twice lands on the new backdrop. */
const DOUBLE_TAP_MS = 300;

const dim = tw`absolute inset-0`;

/** The dimming layer behind an overlay's content. */
export function ModalBackdrop({
  visible,
  onPress,
  transparent = false,
  animated = true,
}: ModalBackdropProps) {
  const shownAt = useRef(0);
  useEffect(() => {
    if (visible) shownAt.current = Date.now();
  }, [visible]);

  return (
    <Pressable
      // Closing has its own button or the back key; to a screen reader this is an empty page.
      accessible={false}
      aria-hidden
      importantForAccessibility="no"
      tabIndex={-1}
      style={tw`absolute inset-0`}
      onPress={() => {
        if (Date.now() - shownAt.current >= DOUBLE_TAP_MS) onPress?.();
      }}
    >
      <View
        style={[
          dim,
          { backgroundColor: "#000", opacity: visible && !transparent ? 0.5 : 0 },
          animated && [motion.fade, motion.fadeIn],
        ]}
      />
    </Pressable>
  );
}
