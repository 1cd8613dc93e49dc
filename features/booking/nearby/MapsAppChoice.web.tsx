/** A browser leaves the choice to the system. */
export const MapsAppChoice = () => null;
