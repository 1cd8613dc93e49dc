import { Animated } from "react-native";

interface Move {
  value: Animated.Value;
  toValue: number;
}

/** Moves several animated numbers together, and tells when all have arrived. */
export function startAll(moves: Move[], duration: number, onEnd: () => void) {
  const timings = moves.map(({ value, toValue }) =>
    Animated.timing(value, { toValue, duration, useNativeDriver: process.env.EXPO_OS !== "web" }),
  );
  Animated.parallel(timings).start(({ finished }) => {
    // Another move has taken over, which ends in its own time.
    if (finished) onEnd();
  });
}
