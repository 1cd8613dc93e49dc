/*
 * Each open window has an entry of its own in the browser's history, above its page's, so that Back
 * leaves the window and not the page. The router must not notice: to it, all entries with one id
 * are one page, and what it does to the history is done to the page's own entry.
 */

interface Entry {
  /** The router's name for the page. */
  id?: string;
  /** How many windows are open in this entry. */
  windows?: number;
}

/** A window that closes often makes room for another one, or for a page. */
const SETTLE_MS = 50;
/** Only a browser that has lost the entry below never arrives; a slow phone may take its time. */
const LONGEST_STEP_MS = 2000;

const closers: (() => void)[] = [];
const entry = () => (history.state ?? {}) as Entry;
const windowsHere = () => entry().windows ?? 0;

const browser = {
  pushState: history.pushState.bind(history),
  replaceState: history.replaceState.bind(history),
  go: history.go.bind(history),
};

let place = { ...entry(), url: location.href };
const notePlace = () => void (place = { ...entry(), url: location.href });

/** What the router asks for while the browser is still on its way down from a window's entry. */
let waiting: (() => void)[] = [];
let step: ReturnType<typeof setTimeout> | undefined;
let settling: ReturnType<typeof setTimeout> | undefined;

function stepDown(windows: number) {
  step = setTimeout(endStep, LONGEST_STEP_MS);
  browser.go(windows - windowsHere());
}

function endStep() {
  clearTimeout(step);
  step = undefined;
  const calls = waiting;
  waiting = [];
  calls.forEach((call) => call());
  settleSoon();
}

/** As many entries as there are windows. */
function settle() {
  if (step) return;
  if (windowsHere() > closers.length) stepDown(closers.length);
  // Counted by hand: a browser that finds them too many passes over some without a word.
  for (let windows = windowsHere() + 1; windows <= closers.length; windows++) {
    browser.pushState({ ...entry(), windows }, "");
  }
  notePlace();
}

function settleSoon() {
  clearTimeout(settling);
  settling = setTimeout(settle, SETTLE_MS);
}

function onMove(event: PopStateEvent) {
  const from = place;
  const isSamePage = entry().id === from.id;
  // The page's address may have changed while another of its entries was shown.
  if (isSamePage) browser.replaceState(history.state, "", from.url);
  notePlace();
  settleSoon();
  if (!isSamePage) return;
  event.stopImmediatePropagation();
  if (step) endStep();
  else if (closers.length > windowsHere()) closers.at(-1)?.();
  // Its window had just closed by itself: whoever went back meant the page.
  else if (windowsHere() < (from.windows ?? 0)) browser.go(-1);
}

history.pushState = (...given) => {
  if (!step && windowsHere() > 0) stepDown(0);
  if (step) waiting.push(() => history.pushState(...given));
  else browser.pushState(...given);
  notePlace();
};
history.replaceState = (state, ...given) => {
  if (step) waiting.push(() => history.replaceState(state, ...given));
  else browser.replaceState({ ...state, windows: windowsHere() }, ...given);
  notePlace();
};
history.go = (delta = 0) => {
  if (step) waiting.push(() => history.go(delta));
  else browser.go(delta < 0 ? delta - windowsHere() : delta);
};
addEventListener("popstate", onMove, true);
// A page that was reloaded with a window open has its entry, but no window.
settleSoon();

/** The browser's Back closes this window, as long as it is the last that asked; answers how to end that. */
export function closeOnBack(close: () => void) {
  closers.push(close);
  settle();
  return () => {
    closers.splice(closers.indexOf(close), 1);
    settleSoon();
  };
}
