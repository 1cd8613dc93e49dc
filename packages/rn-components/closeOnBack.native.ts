/** Android's Back reaches overlays by itself, and screens through `useBackHandler`. */
export const closeOnBack = (_close: () => void) => () => {};
