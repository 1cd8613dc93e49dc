/** A page isn't installed. */
export const installedVersion = null;
