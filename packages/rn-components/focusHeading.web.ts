import type { Text } from "react-native";

import { afterFrame } from "./afterFrame";

/** Moves the focus of screen readers to a new heading, unless a text field has the focus. */
export function focusHeading(heading: Text, _isThere?: () => boolean) {
  const node = heading as unknown as HTMLElement;
  return afterFrame(() => {
    if (document.activeElement?.matches("input, textarea")) return;
    node.tabIndex = -1;
    node.focus({ preventScroll: true });
    // In a very low window, the whole step scrolls. People have left the last one at its end.
    node.closest("[data-low-frame]")?.scrollTo({ top: 0 });
  });
}
