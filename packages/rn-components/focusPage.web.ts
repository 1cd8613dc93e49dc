import { getPageHeadings } from "./HeadingFocus";

/** The element on each page that had the focus last. */
const leftAt = new Map<string, HTMLElement>();

document.addEventListener("focusin", ({ target }) => {
  // Ignore elements of overlays, which are closed when people come back, and text fields, which
  // would open the keyboard.
  if (!(target instanceof HTMLElement) || target.closest("[aria-modal], input, textarea")) return;
  leftAt.set(location.pathname, target);
});

const isShown = (node: HTMLElement) => node.isConnected && node.checkVisibility();

/**
 * Finds the element that had the focus when people left this page. If the page has been rendered
 * again since, this is the element that looks the same.
 */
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
 * Call this when another page opens. Then call the returned function again and again, until it
 * returns true. It moves the focus of screen readers to where people have left this page before, or
 * to its heading.
 */
export function focusPage() {
  const pressed = document.activeElement;
  let target: HTMLElement | undefined;
  return () => {
    const { activeElement: active, body } = document;
    // Go on waiting if the focus is still on what was pressed, which will disappear with its page
    // or overlay. Do the same if it is on the first heading, which may disappear when the page has
    // loaded.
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
