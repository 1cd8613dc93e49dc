/**
 * On Android, the back button works for overlays by itself, and for screens with `useBackHandler`.
 */
export const closeOnBack = (_close: () => void) => () => {};
