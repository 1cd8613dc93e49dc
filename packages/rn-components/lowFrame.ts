import type { ViewProps } from "react-native";

/**
 * Spread over the view that holds a header, what scrolls, and a foot: on a page enlarged so much
 * that nothing is left between the two, they scroll along.
 */
export const lowFrame = { dataSet: { lowFrame: "" } } as ViewProps;
