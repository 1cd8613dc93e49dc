import { getDevicePushTokenAsync, requestPermissionsAsync } from "expo-notifications";
import { AppState } from "react-native";

import { endFormerNotifications } from "./endNotifications";
import type { ChatSdk } from "./sdk";

/**
 * Tells the SDK when the app is in the background, so that it disconnects. If the customer allows
 * notifications, they then get one for each message, also after they have left the chat: stores may
 * take a while to answer. Returns a function that lets go of the phone.
 */
export function attachToPhone(sdk: ChatSdk) {
  const subscription = AppState.addEventListener("change", (state) => {
    if (state === "active") sdk.setForegroundState();
    else if (state === "background") sdk.setBackgroundState();
  });

  async function register() {
    if (!(await requestPermissionsAsync()).granted) return;
    await endFormerNotifications();
    const { data } = await getDevicePushTokenAsync();
    await sdk.registerFCMPushTokenForCurrentUser(data);
  }
  // If this fails, the chat still works.
  register().catch(() => {});

  return () => subscription.remove();
}
