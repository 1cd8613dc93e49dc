/**
 * The height of the bar with buttons at the top of a store's page, without the system's status bar.
 */
export const TOP_BAR_HEIGHT = 68;
