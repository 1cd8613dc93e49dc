/** A request may still arrive this long after it was sent, even if the app was closed meanwhile. */
export const REQUEST_MS = 30_000;
