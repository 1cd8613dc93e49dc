import { Animated } from "react-native";

interface Move {
  value: Animated.Value;
  toValue: number;
}

/** Animates several values at once, and calls `onEnd` when all are done. */
export function startAll(moves: Move[], duration: number, onEnd: () => void) {
  const timings = moves.map(({ value, toValue }) =>
    Animated.timing(value, { toValue, duration, useNativeDriver: process.env.EXPO_OS !== "web" }),
  );
  Animated.parallel(timings).start(({ finished }) => {
    // If this animation was interrupted by another one, that one calls its own `onEnd`.
    if (finished) onEnd();
  });
}
