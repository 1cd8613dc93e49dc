/** The app sends no push notifications to browsers. */
export function setupPushNotifications(_projectId: string) {
  return Promise.resolve();
}
