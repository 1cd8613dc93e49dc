/** A reload would open the same address again. */
export async function restartAtHome() {
  globalThis.location.assign("/");
}

/** It was lost on the way, or has gone with an older release, whose host answers its page instead. */
const isCodeLost = (error: unknown) =>
  error instanceof Error &&
  (error.name === "AsyncRequireError" || error.message.startsWith("Requiring unknown module"));

/**
 * Lost code stays lost for this page, also with a new connection: only a reload helps. Called as
 * soon as the screens have failed, since the wanted address goes with them. The result answers
 * whether it restarts.
 */
export function prepareRestart(error: unknown) {
  const { href } = globalThis.location;
  return () => {
    if (!isCodeLost(error) || !globalThis.navigator.onLine) return false;
    globalThis.location.replace(href);
    return true;
  };
}
