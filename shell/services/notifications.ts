export type TappedNotification = Record<string, unknown>;

/** Browsers get no push notifications from this app. */
export function showNotifications() {}

export async function readLastNotification(): Promise<TappedNotification | undefined> {
  return undefined;
}

export function onTappedNotification(_listener: (notification: TappedNotification) => void) {
  return () => {};
}
