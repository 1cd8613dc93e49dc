import type { ViewProps } from "react-native";

/** Spread over a view, it lets the arrow keys move between the controls in it. */
export const arrowGroup = { dataSet: { arrows: "" } } as ViewProps;
