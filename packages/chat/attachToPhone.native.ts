import { getDevicePushTokenAsync, getPermissionsAsync } from "expo-notifications";
import { AppState } from "react-native";

import type { ChatSdk } from "./sdk";

/**
 * Lets the line rest while the phone sleeps, and has messages announced meanwhile where the
 * customer allows notifications already. The result ends both.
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
  // Without it the chat works, too.
  const registration = register().catch(() => undefined);

  return async () => {
    subscription.remove();
    const token = await registration;
    if (token) await sdk.unregisterFCMPushTokenForCurrentUser(token).catch(() => {});
  };
}
