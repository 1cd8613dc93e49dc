import { useWindowDimensions } from "react-native";

const LOWEST_COMFORT = 600;

/** On a small phone, or with large type, whatever only adorns makes room for what has to be seen. */
export function useIsLowWindow() {
  const { height, fontScale } = useWindowDimensions();
  return height / fontScale < LOWEST_COMFORT;
}
