import { useEffect, useRef } from "react";

import { focusPage } from "./focusPage";

const TRY_MS = 100;
/** By then people have looked around by themselves. */
const PATIENCE_MS = 10_000;

/** For what stands around all pages: a new page is heard by its heading as soon as that is there. */
export function usePageFocus(path: string) {
  const shown = useRef(path);
  useEffect(() => {
    // Asked for on the first page, too: only from then on is it noted where a page was left.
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
