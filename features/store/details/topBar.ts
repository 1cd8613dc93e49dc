/** Of the strip with the buttons that lies over a store's page, below the system's own bar. */
export const TOP_BAR_HEIGHT = 68;
