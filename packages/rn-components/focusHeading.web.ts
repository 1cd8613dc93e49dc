import type { Text } from "react-native";

import { afterFrame } from "./afterFrame";

/** Lets people who hear the app go on at a new heading, unless they are to write something. */
export function focusHeading(heading: Text, _isThere?: () => boolean) {
  const node = heading as unknown as HTMLElement;
  return afterFrame(() => {
    if (document.activeElement?.matches("input, textarea")) return;
    node.tabIndex = -1;
    node.focus({ preventScroll: true });
    // Where header and foot scroll along, the last step was left at its end.
    node.closest("[data-low-frame]")?.scrollTo({ top: 0 });
  });
}
