/** A reload would open the same address again. */
export async function restartAtHome() {
  globalThis.location.assign("/");
}

/** A screen whose code was lost on the way stays lost for this page, also with a new connection. */
export const needsRestart = (error: unknown) =>
  error instanceof Error && error.name === "AsyncRequireError" && globalThis.navigator.onLine;
