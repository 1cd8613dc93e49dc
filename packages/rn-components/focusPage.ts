import { focusHeading } from "./focusHeading";
import { getPageHeadings } from "./HeadingFocus";

let latest: unknown;

/**
 * Call this when another page opens. Then call the returned function again and again for a while.
 * It moves the focus of screen readers to the page's heading, and to the next one if the first
 * disappears when the page has loaded.
 */
export const focusPage = () => () => {
  const heading = getPageHeadings().at(-1);
  if (heading && heading !== latest) {
    focusHeading(heading, () => getPageHeadings().includes(heading));
  }
  latest = heading;
  return false;
};
