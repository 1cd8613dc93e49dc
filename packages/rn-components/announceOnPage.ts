import { announce } from "./announce";

/** In milliseconds. By then, the focus is on the new page's heading. */
const HEADING_MS = 1000;

/**
 * Makes screen readers say a text on a page that has just opened. They first read its heading,
 * which would interrupt this. Returns a function that calls it off.
 */
export function announceOnPage(text: string) {
  const timer = setTimeout(() => announce(text), HEADING_MS);
  return () => clearTimeout(timer);
}
