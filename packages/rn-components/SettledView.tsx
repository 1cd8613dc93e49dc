import { useEffect, useState } from "react";
import { View, type ViewProps } from "react-native";

const DOUBLE_TAP_MS = 500;

/**
 * For an overlay's buttons that can't be taken back. They slide under the finger that has opened
 * it, and people who always tap twice would press what they haven't read.
 */
export function SettledView(props: ViewProps) {
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsSettled(true), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, []);
  return <View pointerEvents={isSettled ? "auto" : "none"} {...props} />;
}
