import { useSyncExternalStore } from "react";

function subscribe(tell: () => void) {
  window.addEventListener("scroll", tell);
  return () => window.removeEventListener("scroll", tell);
}

/** For browsers: how far down the page is scrolled. */
export function useScrollPosition() {
  return useSyncExternalStore(subscribe, () => window.scrollY);
}
