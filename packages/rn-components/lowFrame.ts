import type { ViewProps } from "react-native";

/**
 * Properties for a view with a header, a scrolling part and a footer. If the window is very low, as
 * on a page that is enlarged a lot, there is no room between header and footer. Then the whole view
 * scrolls.
 */
export const lowFrame = { dataSet: { lowFrame: "" } } as ViewProps;
