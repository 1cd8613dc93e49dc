import type { OtherTabs } from "./types";

export const otherTabs: OtherTabs = {
  onChange(key, listener) {
    const listen = (event: StorageEvent) => {
      // If the event has no key, all entries were removed.
      if (event.key === key || event.key === null) listener();
    };
    window.addEventListener("storage", listen);
    return () => window.removeEventListener("storage", listen);
  },
  // Old browsers have no locks, nor have pages without HTTPS. There, the step simply runs.
  takeTurns: async (name, step) => (navigator.locks ? navigator.locks.request(name, step) : step()),
  startAnew: () => window.location.reload(),
};
