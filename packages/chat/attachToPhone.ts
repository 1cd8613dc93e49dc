/**
 * Does nothing in browsers: the SDK notices by itself that a page is hidden, and there are no push
 * notifications.
 */
export const attachToPhone = (_sdk: unknown) => () => {};
