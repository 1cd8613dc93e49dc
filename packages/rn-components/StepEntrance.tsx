import type { ReactNode } from "react";
import Animated, { Keyframe } from "react-native-reanimated";

const rise = new Keyframe({
  from: { opacity: 0, transform: [{ translateY: 20 }] },
  to: { opacity: 1, transform: [{ translateY: 0 }] },
}).duration(300);

/** Makes a new step fade in while it moves into place. */
export function StepEntrance({ children }: { sideways: boolean; children: ReactNode }) {
  return (
    <Animated.View entering={rise} style={{ flex: 1 }}>
      {children}
    </Animated.View>
  );
}
