/** For browsers: opens a page in another window. `target` is the window's name. */
export function openURL(url: string, target = "_blank") {
  // Without "noopener", the opened page could send this one to another address.
  globalThis.open(url, target, "noopener");
}
