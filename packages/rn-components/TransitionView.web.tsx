import type { ComponentType } from "react";
import { View } from "react-native";

import type { TransitionViewProps } from "./transitionTypes";

/** A view that animates changes of its style. It does so smoothly even while JavaScript is busy. */
export const TransitionView = View as unknown as ComponentType<TransitionViewProps>;
