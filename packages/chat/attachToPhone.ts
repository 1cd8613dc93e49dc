/** Browsers tell the SDK themselves that a page is hidden, and take no push notifications. */
export const attachToPhone = (_sdk: unknown) => async () => {};
