import { useEffect, useState } from "react";
import { View, type ViewProps } from "react-native";

const DOUBLE_TAP_MS = 500;

interface Props extends ViewProps {
  /** Names the question that its buttons answer: another one has to be read first, too. */
  question?: boolean | number;
}

/**
 * For an overlay's buttons that can't be taken back. They slide under the finger that has opened
 * it, and people who always tap twice would press what they haven't read.
 */
export function SettledView({ question = 0, ...props }: Props) {
  const [settled, setSettled] = useState<Props["question"]>();
  useEffect(() => {
    const timer = setTimeout(() => setSettled(question), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, [question]);
  return <View pointerEvents={settled === question ? "auto" : "none"} {...props} />;
}
