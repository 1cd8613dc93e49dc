import { useSyncExternalStore } from "react";
import type { StyleProp, TextStyle } from "react-native";

let current: StyleProp<TextStyle>;
const listeners = new Set<() => void>();

/** Lays `style` beneath the own style of every text and text input, above earlier defaults. */
export function setTextStyle(style: StyleProp<TextStyle>) {
  current = current ? [current, style] : style;
  listeners.forEach((listener) => listener());
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

const read = () => current;

/** The default text style; texts on screen redraw when it is installed after them. */
export function useTextStyle() {
  return useSyncExternalStore(subscribe, read, read);
}
