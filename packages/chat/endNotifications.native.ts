import { getDevicePushTokenAsync, unregisterForNotificationsAsync } from "expo-notifications";

/**
 * Call this on sign-out: otherwise the former customer's messages would still reach this phone. They
 * go to its push token, which only the customer could take back from the chat service.
 */
export async function endNotifications() {
  await unregisterForNotificationsAsync();
  // Makes a new token, of which the other services' own code then hears.
  await getDevicePushTokenAsync();
}
