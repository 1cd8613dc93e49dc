import { useSyncExternalStore } from "react";
import type { StyleProp, TextStyle } from "react-native";

let current: StyleProp<TextStyle>;
const listeners = new Set<() => void>();

/**
 * Makes `style` a default for all texts and text fields. It overrides earlier defaults, and a
 * text's own style overrides it.
 */
export function setTextStyle(style: StyleProp<TextStyle>) {
  current = current ? [current, style] : style;
  listeners.forEach((listener) => listener());
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

const read = () => current;

/** The default text style. Texts that are on screen already are rendered again when it changes. */
export function useTextStyle() {
  return useSyncExternalStore(subscribe, read, read);
}
