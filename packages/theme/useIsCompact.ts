import { useSyncExternalStore } from "react";

import { prefixMatchSmallOrNative } from "./prefixMatchSmallOrNative";

const readers = new Set<() => void>();

function subscribe(read: () => void) {
  readers.add(read);
  return () => void readers.delete(read);
}

/** Call this after the width that `tw` works with has changed. */
export const tellLayoutChange = () => readers.forEach((read) => read());

/**
 * Whether the compact layout applies. Screens with a wide layout need this hook, which renders them
 * again when the answer changes. If they open from a screen in a phone's column, they are rendered
 * first while that column's width still counts.
 */
export const useIsCompact = () => useSyncExternalStore(subscribe, prefixMatchSmallOrNative);
