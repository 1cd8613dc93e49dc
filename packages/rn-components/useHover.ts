import type { RefObject } from "react";
import type { TextInput, View } from "react-native";

/** Whether the mouse is over the view. Fingers don't count. */
export function useHover(_view: RefObject<View | TextInput | null>) {
  return false;
}
