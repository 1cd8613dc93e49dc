import { useWindowDimensions } from "react-native";

import { getTextGrowth } from "./limitTextGrowth";

const LOWEST_COMFORT = 600;

/**
 * Whether there is little room, as on a small phone or with large type. Then leave out what is only
 * decoration.
 */
export function useIsLowWindow() {
  const { height } = useWindowDimensions();
  return height / getTextGrowth() < LOWEST_COMFORT;
}
