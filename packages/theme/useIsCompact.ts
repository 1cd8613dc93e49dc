import { useSyncExternalStore } from "react";

import { prefixMatchSmallOrNative } from "./prefixMatchSmallOrNative";

const readers = new Set<() => void>();

function subscribe(read: () => void) {
  readers.add(read);
  return () => void readers.delete(read);
}

/** Whoever gives `tw` another width says so here. */
export const tellLayoutChange = () => readers.forEach((read) => read());

/**
 * Whether the compact layout applies. A screen with a wide one asks in this way: it may come from
 * one that keeps the phone's column, and is drawn first while that still counts.
 */
export const useIsCompact = () => useSyncExternalStore(subscribe, prefixMatchSmallOrNative);
