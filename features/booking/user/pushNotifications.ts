/** Browsers get no push notifications from this app. */
export function setupPushNotifications(_projectId: string) {
  return Promise.resolve();
}
