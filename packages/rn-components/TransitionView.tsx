import type { ComponentType } from "react";
import Animated from "react-native-reanimated";

import type { TransitionViewProps } from "./transitionTypes";

/** A view that animates changes of its style. It does so smoothly even while JavaScript is busy. */
export const TransitionView = Animated.View as unknown as ComponentType<TransitionViewProps>;
