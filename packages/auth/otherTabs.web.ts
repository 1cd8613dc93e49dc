import type { OtherTabs } from "./types";

export const otherTabs: OtherTabs = {
  onChange(key, listener) {
    const listen = (event: StorageEvent) => {
      // Without a key, everything was removed.
      if (event.key === key || event.key === null) listener();
    };
    window.addEventListener("storage", listen);
    return () => window.removeEventListener("storage", listen);
  },
  // Old browsers, and pages without encryption, have no locks.
  takeTurns: async (name, step) => (navigator.locks ? navigator.locks.request(name, step) : step()),
  startAnew: () => window.location.reload(),
};
