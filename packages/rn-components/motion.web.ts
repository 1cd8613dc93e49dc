import { StyleSheet, type ViewStyle } from "react-native";

const entrance = { animationDuration: "200ms", animationTimingFunction: "ease-out" };
const change = { transitionDuration: "200ms", transitionTimingFunction: "ease-out" };

// React Native's types lack the styles for animations in browsers.
export const motion = StyleSheet.create({
  fadeIn: { ...entrance, animationKeyframes: [{ from: { opacity: 0 } }] },
  riseIn: {
    ...entrance,
    animationKeyframes: [{ from: { opacity: 0, transform: "translateY(20px)" } }],
  },
  fade: { ...change, transitionProperty: "opacity" },
  move: { ...change, transitionProperty: "opacity, transform" },
} as Record<string, object>) as Record<"fadeIn" | "riseIn" | "fade" | "move", ViewStyle>;
