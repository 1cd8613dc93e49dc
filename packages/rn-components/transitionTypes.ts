import type { StyleProp, ViewProps, ViewStyle } from "react-native";

interface TransitionStyle {
  transitionProperty?: unknown;
  /** A text such as "150ms": browsers read a number as pixels. */
  transitionDuration?: unknown;
}

export interface TransitionViewProps extends Omit<ViewProps, "style"> {
  style?: StyleProp<Omit<ViewStyle, keyof TransitionStyle> & TransitionStyle>;
}
