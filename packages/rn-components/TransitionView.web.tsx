import type { ComponentType } from "react";
import { View } from "react-native";

import type { TransitionViewProps } from "./transitionTypes";

/** A view that moves to changed style values by itself, away from the script thread. */
export const TransitionView = View as unknown as ComponentType<TransitionViewProps>;
