import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { View, type StyleProp, type ViewStyle } from "react-native";

import { lowFrame } from "./lowFrame";
import { motion } from "./motion";

export interface ModalContentProps {
  visible: boolean;
  fullScreen?: boolean;
  style?: StyleProp<ViewStyle>;
  animated?: boolean;
  children?: ReactNode;
}

const card = tw`max-h-full max-w-full overflow-hidden bg-white`;
const shapes = { card: tw`rounded-lg shadow-xl`, screen: tw`h-full w-full` };
const hidden: ViewStyle = { opacity: 0, transform: [{ translateY: 20 }] };

/** The white card with the content of a centred overlay. */
export function ModalContent({
  visible,
  fullScreen = false,
  style,
  animated = true,
  children,
}: ModalContentProps) {
  return (
    <View
      {...lowFrame}
      style={[
        card,
        fullScreen ? shapes.screen : shapes.card,
        animated && [motion.move, motion.riseIn],
        !visible && hidden,
        style,
      ]}
    >
      {children}
    </View>
  );
}
