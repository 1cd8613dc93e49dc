import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";
import { getDevicePushTokenAsync, unregisterForNotificationsAsync } from "expo-notifications";

const KEY = PersistencyKeys.FORMER_NOTIFICATIONS;

/**
 * Call this on sign-out: otherwise the former customer's messages would still reach this phone. They
 * go to its push token, which only the customer could take back from the chat service.
 */
export async function endNotifications() {
  await Persistency.setItem(KEY, "true");
  await endFormerNotifications();
}

/** Without a network, the token stays. Call this later to try again. */
export async function endFormerNotifications() {
  if (!(await Persistency.getItem(KEY))) return;
  await unregisterForNotificationsAsync();
  await Persistency.removeItem(KEY);
  // Makes a new token, of which the other services' own code then hears.
  await getDevicePushTokenAsync();
}
