import type { RefObject } from "react";
import type { TextInput, View } from "react-native";

/** Whether a pointer rests over the view; fingers never do. */
export function useHover(_view: RefObject<View | TextInput | null>) {
  return false;
}
