import { announce } from "./announce";
import { getPageHeadings } from "./HeadingFocus";

const LOOK_MS = 100;

/** Waits until the heading has the focus, however slowly the page loads. */
export function announceOnPage(text: string) {
  const timer = setInterval(() => {
    const headings = getPageHeadings() as readonly unknown[];
    if (!headings.includes(document.activeElement)) return;
    clearInterval(timer);
    announce(text);
  }, LOOK_MS);
  return () => clearInterval(timer);
}
