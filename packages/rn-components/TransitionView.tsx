import type { ComponentType } from "react";
import Animated from "react-native-reanimated";

import type { TransitionViewProps } from "./transitionTypes";

/** A view that moves to changed style values by itself, away from the script thread. */
export const TransitionView = Animated.View as unknown as ComponentType<TransitionViewProps>;
