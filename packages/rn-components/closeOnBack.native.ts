/**
 * On Android, the back button works for overlays by itself, and for screens with `useBackPress`.
 */
export const closeOnBack = (_close: () => void) => () => {};
