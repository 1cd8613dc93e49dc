/*
 * Back closes the topmost window and keeps its page: the page gets a spare entry in the browser's
 * history when a window opens on it. When the window closes in another way, the spare entry stays
 * and Back passes over it. To take it away would need a step back, and a window often closes
 * because the app goes to another page just then: the two would meet.
 *
 * The router notices nothing of it. To it, entries with one id are one page.
 */

interface Entry {
  /** The router's name for the page. */
  id?: string;
  /** The page's spare entries up to this one. */
  spares?: number;
  /** The spare entries of each page below this one. */
  below?: number[];
}

interface OpenWindow {
  page?: string;
  close: () => void;
}

/** A window that wants to stay is still there by then. */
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

/** A shop's tablet shows one page for months, and its history must not tell of its guests. */
const isKiosk = () => /^\/[^/]+\/kiosk(\/|$)/.test(location.pathname);

/** One step back for each window. */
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
  // The page may have changed its address while another of its entries was shown.
  browser.replaceState(history.state, "", from.url);
  current = readEntry();
  if (current.spares > from.spares) return;
  const top = windowsHere().at(-1);
  if (!top) return browser.go(-1 - current.spares);
  top.close();
  setTimeout(addSpares, CLOSING_MS);
}
addEventListener("popstate", onMove, true);

/** The browser's Back closes this window while it is the topmost one; answers how to end that. */
export function closeOnBack(close: () => void) {
  const entry = { page: current.id, close };
  openWindows.push(entry);
  addSpares();
  return () => void openWindows.splice(openWindows.indexOf(entry), 1);
}
