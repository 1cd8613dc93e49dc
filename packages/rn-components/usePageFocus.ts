import { useEffect, useRef } from "react";

import { focusPage } from "./focusPage";

const TRY_MS = 100;
/** In milliseconds. After this, people have looked around on the page by themselves. */
const PATIENCE_MS = 10_000;

/**
 * Moves the focus of screen readers to each new page, as soon as its heading is there. Use this in
 * a component around all pages.
 */
export function usePageFocus(path: string) {
  const shown = useRef(path);
  useEffect(() => {
    // Call this on the first page, too. It loads the code that remembers where people leave a page.
    const tryToFocus = focusPage();
    if (shown.current === path) return;
    shown.current = path;
    const end = Date.now() + PATIENCE_MS;
    const timer = setInterval(() => {
      if (tryToFocus() || Date.now() > end) clearInterval(timer);
    }, TRY_MS);
    return () => clearInterval(timer);
  }, [path]);
}
