import type { StyleProp, ViewProps, ViewStyle } from "react-native";

interface TransitionStyle {
  transitionProperty?: string | string[];
  /** Such as "150ms". */
  transitionDuration?: string;
}

export interface TransitionViewProps extends Omit<ViewProps, "style"> {
  style?: StyleProp<ViewStyle & TransitionStyle>;
}
