/** A phone's screen reader goes by what is on the screen. */
export const ScreenHeading = () => null;
