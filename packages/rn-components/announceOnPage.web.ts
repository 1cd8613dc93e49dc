import { announce } from "./announce";
import { getPageHeadings } from "./HeadingFocus";

const LOOK_MS = 100;
const LONGEST_MS = 10_000;

/**
 * Waits until the heading has the focus, as the page may load slowly. If people have moved the focus
 * on meanwhile, it never does.
 */
export function announceOnPage(text: string) {
  const end = performance.now() + LONGEST_MS;
  const timer = setInterval(() => {
    const headings = getPageHeadings() as readonly unknown[];
    if (!headings.includes(document.activeElement) && performance.now() < end) return;
    clearInterval(timer);
    announce(text);
  }, LOOK_MS);
  return () => clearInterval(timer);
}
