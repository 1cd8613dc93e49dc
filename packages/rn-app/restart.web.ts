/** Opens the home page. A reload would open the current page again. */
export async function restartAtHome() {
  globalThis.location.assign("/");
}

/**
 * Whether a part of the app's code couldn't be loaded. A newer release may have removed the file:
 * then the host answers with the page instead.
 */
const isCodeLost = (error: unknown) =>
  error instanceof Error &&
  (error.name === "AsyncRequireError" || error.message.startsWith("Requiring unknown module"));

/**
 * Returns a function that reloads the page if its code couldn't be loaded, and tells whether it
 * does. Nothing else helps, even once the network is back. Call this as soon as the screens have
 * failed, because the address changes with them.
 */
export function prepareRestart(error: unknown) {
  const { href } = globalThis.location;
  return () => {
    if (!isCodeLost(error) || !globalThis.navigator.onLine) return false;
    globalThis.location.replace(href);
    return true;
  };
}
