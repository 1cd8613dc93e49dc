/** Phones need no hidden heading: their screen readers read what is on the screen. */
export const ScreenHeading = () => null;
