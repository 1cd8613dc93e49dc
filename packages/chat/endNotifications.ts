/** Does nothing in browsers, which get no push notifications. */
export async function endNotifications() {}
