import { useWindowDimensions } from "react-native";

const LOWEST_COMFORT = 600;

/**
 * Whether there is little room, as on a small phone or with large type. Then leave out what is only
 * decoration.
 */
export function useIsLowWindow() {
  const { height, fontScale } = useWindowDimensions();
  return height / fontScale < LOWEST_COMFORT;
}
