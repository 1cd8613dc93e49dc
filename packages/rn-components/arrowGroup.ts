import type { ViewProps } from "react-native";

/** Properties for a view in which the arrow keys move the focus from one control to the next. */
export const arrowGroup = { dataSet: { arrows: "" } } as ViewProps;
