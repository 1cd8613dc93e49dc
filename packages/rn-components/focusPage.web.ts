import { getPageHeadings } from "./HeadingFocus";

/** What had the focus last on each page. */
const leftAt = new Map<string, HTMLElement>();

document.addEventListener("focusin", ({ target }) => {
  // What an overlay holds is gone by the time somebody comes back; a field would open the keyboard.
  if (!(target instanceof HTMLElement) || target.closest("[aria-modal], input, textarea")) return;
  leftAt.set(location.pathname, target);
});

const isShown = (node: HTMLElement) => node.isConnected && node.checkVisibility();

/** What was pressed there; where the page has been drawn anew, the one that stands in its place. */
function findLeft() {
  const left = leftAt.get(location.pathname);
  if (!left || isShown(left)) return left;
  const twins = [...document.querySelectorAll<HTMLElement>(left.tagName)].filter(
    (each) =>
      each.tabIndex >= 0 &&
      each.ariaLabel === left.ariaLabel &&
      each.textContent === left.textContent &&
      isShown(each),
  );
  return twins.length === 1 ? twins[0] : undefined;
}

/**
 * Called when another page opens. What it answers is called for a while: it lets people who hear the
 * app go on where they have left that page, else at its heading, and tells when they have done so.
 */
export function focusPage() {
  const pressed = document.activeElement;
  let target: HTMLElement | undefined;
  return () => {
    const { activeElement: active, body } = document;
    // What was pressed goes with its page or overlay, and a first heading with the page's skeleton.
    if (active === pressed && active !== body) return false;
    if (active === target || active?.closest("[aria-modal]")) return false;
    if (active !== body) return true;
    target = findLeft();
    if (!target) {
      target = (getPageHeadings() as unknown as HTMLElement[]).findLast(isShown);
      if (target) target.tabIndex = -1;
    }
    target?.focus({ preventScroll: true });
    return false;
  };
}
