import { useEffect, useState } from "react";
import { Animated, type ViewProps } from "react-native";

export interface ExpandingViewProps extends ViewProps {
  expanded: boolean;
  minHeight?: number;
  maxHeight: number;
}

const DURATION = 250;
/**
 * In milliseconds. The content fades in after the view has started to grow, and the view shrinks
 * after the content has started to fade out. So nothing shows outside the view.
 */
const LAG = 100;

/** Animates between two heights, and fades its content in and out. */
export function ExpandingView({
  expanded,
  minHeight = 0,
  maxHeight,
  style,
  ...props
}: ExpandingViewProps) {
  const [height] = useState(() => new Animated.Value(0));
  const [opacity] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const move = (value: Animated.Value, toValue: number, delay: number) =>
      Animated.timing(value, { toValue, delay, duration: DURATION, useNativeDriver: false });
    const movement = Animated.parallel([
      move(height, expanded ? maxHeight : minHeight, expanded ? 0 : LAG),
      move(opacity, expanded ? 1 : 0, expanded ? LAG : 0),
    ]);
    movement.start();
    return () => movement.stop();
  }, [expanded, minHeight, maxHeight, height, opacity]);

  return <Animated.View {...props} style={[style, { height, opacity }]} />;
}
