/** Browsers get no push notifications from this app. */
export function showNotifications() {}

export async function readLastNotification(): Promise<Record<string, unknown> | undefined> {
  return undefined;
}
