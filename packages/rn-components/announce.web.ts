/** In milliseconds. Screen readers only announce changes in an element that they know already. */
const KNOWN_MS = 100;

const region = document.createElement("div");
region.ariaLive = "assertive";
region.style.cssText =
  "position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%);white-space:nowrap";

/** Makes screen readers say a text, wherever the focus is. */
export function announce(text: string) {
  // While an overlay is open, some screen readers ignore everything outside it.
  const place = [...document.querySelectorAll("[aria-modal]")].at(-1) ?? document.body;
  if (region.parentElement !== place) place.append(region);
  region.textContent = "";
  setTimeout(() => (region.textContent = text), KNOWN_MS);
}
