import * as Notifications from "expo-notifications";

/** A notification that arrives while the app is open shows as an alert, silently. */
export function showNotifications() {
  Notifications.setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: true,
      shouldShowList: true,
      shouldPlaySound: false,
      shouldSetBadge: false,
    }),
  });
}

export async function readLastNotification(): Promise<Record<string, unknown> | undefined> {
  const response = Notifications.getLastNotificationResponse();
  if (!response) return undefined;
  const { identifier, content } = response.notification.request;
  return { ...content.data, identifier };
}
