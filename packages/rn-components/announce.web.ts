/** Screen readers tell only what changes in a region that they know already. */
const KNOWN_MS = 100;

const region = document.createElement("div");
region.ariaLive = "assertive";
region.style.cssText =
  "position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%);white-space:nowrap";

/** Says something to people who hear the app, wherever they are on the screen. */
export function announce(text: string) {
  // With an overlay open, some screen readers know of nothing beside it.
  const place = [...document.querySelectorAll("[aria-modal]")].at(-1) ?? document.body;
  if (region.parentElement !== place) place.append(region);
  region.textContent = "";
  setTimeout(() => (region.textContent = text), KNOWN_MS);
}
