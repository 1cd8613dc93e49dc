import { tw } from "@tarvik/theme/tw";
import { useEffect, useRef } from "react";
import { Pressable, View } from "react-native";

import { motion } from "./motion";

export interface ModalBackdropProps {
  visible: boolean;
  onPress?: () => void;
  /** Doesn't darken the page, but still reacts to taps. */
  transparent?: boolean;
  animated?: boolean;
}

/**
 * In milliseconds. Some people tap twice to open an overlay. The second tap hits the new backdrop,
 * and must not close the overlay.
 */
const DOUBLE_TAP_MS = 300;

const dim = tw`absolute inset-0`;

/** The dark layer behind an overlay's content. A press on it closes the overlay. */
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
      // Screen readers would find an empty button here. They can use the close button or the back
      // button.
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
