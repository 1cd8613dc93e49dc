import * as Notifications from "expo-notifications";

import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";
import { theme } from "@tarvik/theme/theme";
import { withTimeout } from "@tarvik/utils/withTimeout";

async function isPermitted() {
  const current = await Notifications.getPermissionsAsync();
  if (current.granted) return true;
  return (await Notifications.requestPermissionsAsync()).granted;
}

/** Someone at a store's counter needs the check-in code, not the push service. */
const SERVICE_LIMIT = 5000;

/**
 * Keeps the device's push token; rejects when notifications are not permitted. The question to
 * the person may take its time, the service may not.
 */
export async function setupPushNotifications(projectId: string) {
  if (!(await isPermitted())) {
    throw new Error("Failed to get push token for push notification!");
  }
  const isKnown = await Persistency.getItem(PersistencyKeys.PUSH_NOTIFICATION_TOKEN);
  const stored = withTimeout({ asyncFn: storePushToken, ms: SERVICE_LIMIT, label: "push token" })(
    projectId,
  );
  // It hardly ever changes, and without a network each opening would take as long as that.
  if (isKnown) stored.catch((error) => console.warn(error));
  else await stored;
}

async function storePushToken(projectId: string) {
  const { data: token } = await Notifications.getExpoPushTokenAsync({ projectId });
  void Notifications.setNotificationChannelAsync("default", {
    name: "default",
    importance: Notifications.AndroidImportance.MAX,
    vibrationPattern: [0, 250, 250, 250],
    lightColor: theme.color("primary"),
  });
  if (!token || token === (await Persistency.getItem(PersistencyKeys.PUSH_NOTIFICATION_TOKEN))) {
    return;
  }
  await Persistency.setItem(PersistencyKeys.PUSH_NOTIFICATION_TOKEN, token);
  await Persistency.setItem(PersistencyKeys.PUSH_NOTIFICATION_TOKEN_SENT_TO_SERVER, "false");
}
