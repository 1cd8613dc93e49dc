import { startTransition, type ReactElement } from "react";
import { createRoot } from "react-dom/client";

/** Long enough for the first screen to be there. */
const DELAY_MS = 1000;

/**
 * Browsers compile code when it first runs, which on a slow phone costs an overlay its first
 * frames. This draws once, out of sight, while the browser has nothing else to do.
 */
export function rehearse(draw: () => ReactElement) {
  if (typeof requestIdleCallback === "undefined") return;
  const start = () => {
    const root = createRoot(document.createElement("div"), { onUncaughtError() {} });
    startTransition(() => root.render(draw()));
    setTimeout(() => root.unmount(), DELAY_MS);
  };
  setTimeout(() => requestIdleCallback(start), DELAY_MS);
}
