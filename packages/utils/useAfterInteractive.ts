import { useEffect, useState } from "react";

const FIRST_TOUCHES = ["scroll", "keydown", "click", "touchstart", "mouse"];

/** For browsers: false until somebody has begun to use the page. */
export function useAfterInteractive(eventNames: readonly string[] = FIRST_TOUCHES) {
  const [isUsed, setIsUsed] = useState(() => window.scrollY > 0);
  // Compare the names and not the list: callers may make a new list at each render.
  const names = eventNames.join(" ");
  useEffect(() => {
    const listening = new AbortController();
    for (const name of names.split(" ")) {
      window.addEventListener(name, () => setIsUsed(true), {
        once: true,
        signal: listening.signal,
      });
    }
    return () => listening.abort();
  }, [names]);
  return isUsed;
}
