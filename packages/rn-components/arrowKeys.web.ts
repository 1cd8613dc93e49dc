// Moves the keyboard's focus with the arrow keys, as browsers do for their own controls: within
// radio groups, tabs and option lists, and within whatever is marked with `arrowGroup`. The space bar
// chooses, as it does in those controls.

import { findNeighbour } from "./findNeighbour";

const GROUPS = '[data-arrows], [role="radiogroup"], [role="tablist"], [role="listbox"]';
const ITEMS = ["button", "radio", "tab", "option", "link", "checkbox"]
  .map((role) => `[role="${role}"]`)
  .concat("button", "a[href]")
  .join();

const isReachable = (element: HTMLElement) =>
  element.tabIndex >= 0 &&
  element.getAttribute("aria-disabled") !== "true" &&
  element.getClientRects().length > 0;

function moveFocus(event: KeyboardEvent) {
  const { key, target } = event;
  const isPlain = !(event.altKey || event.ctrlKey || event.metaKey || event.shiftKey);
  if (event.defaultPrevented || !isPlain || !key.startsWith("Arrow")) return;
  if (!(target instanceof HTMLElement)) return;
  // Sideways they move the cursor in a text.
  const isText = target.matches("input, textarea");
  if (isText && (key !== "ArrowDown" || target.matches("textarea"))) return;

  const group = target.closest<HTMLElement>(GROUPS);
  const items = [...(group?.querySelectorAll<HTMLElement>(ITEMS) ?? [])].filter(isReachable);
  const boxes = items.map((item) => item.getBoundingClientRect());
  const next = items[findNeighbour(target.getBoundingClientRect(), boxes, key)];
  if (!next) return;
  event.preventDefault();
  next.focus();
  // A choice that is made moves along; where none is made, a press may lead on to another screen.
  const isChoice = group?.getAttribute("role") === "radiogroup" && !group.dataset.arrows;
  if (isChoice && target.getAttribute("aria-checked") === "true") next.click();
}
document.addEventListener("keydown", moveFocus);

// Text fields keep their keys to themselves: those never come up to the document again.
const catchFieldKey = (event: KeyboardEvent) => {
  if (event.target instanceof HTMLInputElement) moveFocus(event);
};
document.addEventListener("keydown", catchFieldKey, { capture: true });

const CHOICES = ["radio", "checkbox", "switch", "tab"].map((role) => `div[role="${role}"]`).join();

document.addEventListener("keydown", (event) => {
  const { key, target } = event;
  if (event.defaultPrevented || key !== " " || !(target instanceof HTMLElement)) return;
  if (!target.matches(CHOICES)) return;
  // It would scroll the page.
  event.preventDefault();
  if (!event.repeat) target.click();
});
