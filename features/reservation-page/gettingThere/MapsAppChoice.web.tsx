/** In browsers, the system offers the choice. */
export const MapsAppChoice = () => null;
