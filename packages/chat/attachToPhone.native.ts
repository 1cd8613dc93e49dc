import { getDevicePushTokenAsync, getPermissionsAsync } from "expo-notifications";
import { AppState } from "react-native";

import type { ChatSdk } from "./sdk";

/**
 * Tells the SDK when the app is in the background, so that it disconnects. If the customer already
 * allows notifications, they then get one for each message. Returns a function that ends both.
 */
export function attachToPhone(sdk: ChatSdk) {
  const subscription = AppState.addEventListener("change", (state) => {
    if (state === "active") sdk.setForegroundState();
    else if (state === "background") sdk.setBackgroundState();
  });

  async function register() {
    if (!(await getPermissionsAsync()).granted) return undefined;
    const { data } = await getDevicePushTokenAsync();
    await sdk.registerFCMPushTokenForCurrentUser(data);
    return data as string;
  }
  // If this fails, the chat still works.
  const registration = register().catch(() => undefined);

  return async () => {
    subscription.remove();
    const token = await registration;
    if (token) await sdk.unregisterFCMPushTokenForCurrentUser(token).catch(() => {});
  };
}
