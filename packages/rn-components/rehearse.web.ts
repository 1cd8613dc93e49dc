import { startTransition, type ReactElement } from "react";
import { createRoot } from "react-dom/client";

/** In milliseconds. By then, the first screen has appeared. */
const DELAY_MS = 1000;

/**
 * Renders something once, invisibly, while the browser has nothing else to do. Browsers compile
 * code when it is first used. Without this, an overlay would open late on a slow phone.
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
