import * as Notifications from "expo-notifications";

/** The data that the back end has sent with a notification, and the notification's id. */
export type TappedNotification = Record<string, unknown>;

/** Shows notifications that arrive while the app is open, without a sound. */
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

/**
 * Reports taps from now on, also those that bring the app back from the background. Returns a
 * function that ends this.
 */
export function onTappedNotification(listener: (notification: TappedNotification) => void) {
  const subscription = Notifications.addNotificationResponseReceivedListener((response) =>
    listener(toTapped(response)),
  );
  return () => subscription.remove();
}
