/** Browsers have no preview client. */
export const isDevelopmentHost = false;
