import type { ReactNode } from "react";
import { StyleSheet, View, type ViewStyle } from "react-native";

const entrance = (transform: string) => ({
  flex: 1,
  animationDuration: "300ms",
  animationTimingFunction: "ease-in-out",
  animationKeyframes: [{ from: { opacity: 0, transform } }],
});
const styles = StyleSheet.create({
  up: entrance("translateY(20px)"),
  sideways: entrance("translateX(20px)"),
} as Record<string, object>) as Record<"up" | "sideways", ViewStyle>;

/** Makes a new step fade in while it moves into place. */
export function StepEntrance({ sideways, children }: { sideways: boolean; children: ReactNode }) {
  return <View style={sideways ? styles.sideways : styles.up}>{children}</View>;
}
