/*
 * Makes the browser's Back button close the topmost window, instead of leaving the page. For this,
 * the page gets a spare entry in the browser's history when a window opens.
 *
 * If the window closes in another way, the spare entry stays, and Back skips it later. Removing it
 * would need a step back in the history. Windows often close because the app opens another page,
 * and that step could then take people away from the new page.
 *
 * The router doesn't notice the spare entries. They have the same id as their page, and it takes
 * all entries with one id for the same page.
 */

interface Entry {
  /** The router's name for the page. */
  id?: string;
  /** How many spare entries the page has up to this one. */
  spares?: number;
  /** How many spare entries each of the earlier pages has. */
  below?: number[];
}

interface OpenWindow {
  page?: string;
  close: () => void;
}

/** In milliseconds. A window that is still open after this needs a spare entry again. */
const CLOSING_MS = 100;

const browser = {
  pushState: history.pushState.bind(history),
  replaceState: history.replaceState.bind(history),
  go: history.go.bind(history),
};
const openWindows: OpenWindow[] = [];

const readEntry = () => {
  const { id, spares = 0, below = [] } = (history.state ?? {}) as Entry;
  return { id, spares, below, url: location.href };
};
let current = readEntry();

const windowsHere = () => openWindows.filter(({ page }) => page === current.id);

/**
 * A store's tablet gets no spare entries. It stays on one page for months, and its history must not
 * show what guests have done.
 */
const isKiosk = () => /^\/[^/]+\/kiosk(\/|$)/.test(location.pathname);

/** Adds spare entries until the page has one for each open window. */
function addSpares() {
  if (!current.id || isKiosk()) return;
  for (let spares = current.spares + 1; spares <= windowsHere().length; spares++) {
    browser.pushState({ ...history.state, spares }, "");
  }
  current = readEntry();
}

history.pushState = (state, ...place) => {
  const { spares, below } = current;
  browser.pushState({ ...state, below: [...below, spares] }, ...place);
  current = readEntry();
};
history.replaceState = (state, ...place) => {
  const { spares, below } = current;
  browser.replaceState({ ...state, spares, below }, ...place);
  current = readEntry();
};
history.go = (pages = 0) => {
  const { spares, below } = current;
  const passed = pages < -1 ? below.slice(pages + 1) : [];
  browser.go(pages < 0 ? passed.reduce((sum, each) => sum - each, pages - spares) : pages);
};

function onMove(event: PopStateEvent) {
  const from = current;
  current = readEntry();
  if (!current.id || current.id !== from.id) return;
  event.stopImmediatePropagation();
  // The page's address may have changed since this entry was made, so update it here.
  browser.replaceState(history.state, "", from.url);
  current = readEntry();
  if (current.spares > from.spares) return;
  const top = windowsHere().at(-1);
  if (!top) return browser.go(-1 - current.spares);
  top.close();
  setTimeout(addSpares, CLOSING_MS);
}
addEventListener("popstate", onMove, true);

/**
 * Makes the browser's Back button call `close` while this window is the topmost one. Returns a
 * function that ends this.
 */
export function closeOnBack(close: () => void) {
  const entry = { page: current.id, close };
  openWindows.push(entry);
  addSpares();
  return () => void openWindows.splice(openWindows.indexOf(entry), 1);
}
