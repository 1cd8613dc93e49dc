import { focusHeading } from "./focusHeading";
import { getPageHeadings } from "./HeadingFocus";

let latest: unknown;

/**
 * Called when another page opens. What it answers is called for a while: it lets people who hear the
 * app go on at that page's heading, of which the first may go with the page's skeleton.
 */
export const focusPage = () => () => {
  const heading = getPageHeadings().at(-1);
  if (heading && heading !== latest) {
    focusHeading(heading, () => getPageHeadings().includes(heading));
  }
  latest = heading;
  return false;
};
