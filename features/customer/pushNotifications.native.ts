import * as Notifications from "expo-notifications";

import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";
import { theme } from "@tarvik/theme/theme";
import { withTimeout } from "@tarvik/utils/withTimeout";

async function isPermitted() {
  const current = await Notifications.getPermissionsAsync();
  if (current.granted) return true;
  return (await Notifications.requestPermissionsAsync()).granted;
}

/** Don't wait longer for the push service: people at a store's counter need their check-in code. */
const SERVICE_LIMIT = 5000;

/**
 * Stores the device's push token. Rejects if notifications aren't allowed. The customer may take
 * any time to answer, the service may not.
 */
export async function setupPushNotifications(projectId: string) {
  // Without a project no message can arrive, so don't ask whether people want them.
  if (!projectId) return;
  if (!(await isPermitted())) {
    throw new Error("Failed to get push token for push notification!");
  }
  const isKnown = await Persistency.getItem(PersistencyKeys.PUSH_NOTIFICATION_TOKEN);
  const stored = withTimeout({ asyncFn: storePushToken, ms: SERVICE_LIMIT, label: "push token" })(
    projectId,
  );
  // If a token is stored already, don't wait for a new one: it rarely changes, and without a
  // network the app would wait each time it opens.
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
