import { tw } from "@tarvik/theme/tw";
import { StyleSheet, View, type ViewStyle } from "react-native";

import { CarriedBag, SWING } from "./carriedBag";

const keyframes = SWING.degrees.map((degrees, index, { length }) => [
  `${(100 * index) / (length - 1)}%`,
  { transform: `translateY(${SWING.lifts[index]}px) rotate(${degrees}deg)` },
]);

// CSS animates this. JavaScript would have to work for each frame, and on a slow phone, the screen
// that people wait for would never get its turn.
const { swing } = StyleSheet.create({
  swing: {
    animationDuration: `${SWING.duration}ms`,
    animationIterationCount: "infinite",
    animationKeyframes: [Object.fromEntries(keyframes)],
    animationTimingFunction: "linear",
    transformOrigin: SWING.origin,
  },
} as Record<string, object>) as Record<"swing", ViewStyle>;

/** The brand mark in motion, `size` units across. */
export function LogoAnimation({ size }: { size: number }) {
  return (
    <View
      style={[
        tw`overflow-hidden bg-primary`,
        { width: size, height: size, borderRadius: size / 5 },
      ]}
    >
      <View style={[tw`h-full w-full items-center justify-center`, swing]}>
        <CarriedBag />
      </View>
    </View>
  );
}
