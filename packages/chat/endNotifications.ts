/** Browsers get no push notifications, so these do nothing there. */
export async function endNotifications() {}
export async function endFormerNotifications() {}
