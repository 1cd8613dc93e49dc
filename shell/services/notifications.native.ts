import * as Notifications from "expo-notifications";

/** What the back end has sent along, and the notification's own id. */
export type TappedNotification = Record<string, unknown>;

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

function toTapped({ notification }: Notifications.NotificationResponse): TappedNotification {
  const { identifier, content } = notification.request;
  return { ...content.data, identifier };
}

export async function readLastNotification(): Promise<TappedNotification | undefined> {
  const response = Notifications.getLastNotificationResponse();
  return response ? toTapped(response) : undefined;
}

/** Taps from now on, in the app or while it sleeps in the background. Answers how to end that. */
export function onTappedNotification(listener: (notification: TappedNotification) => void) {
  const subscription = Notifications.addNotificationResponseReceivedListener((response) =>
    listener(toTapped(response)),
  );
  return () => subscription.remove();
}
