import { Config } from "@tarvik/config/config";

/** Development builds, and those that name a sandbox, use a stand-in for the messenger. */
const isPlayed = __DEV__ || Boolean(process.env.EXPO_PUBLIC_SANDBOX_URL);

/** Whether this build has a messenger. On phones, it needs a second key. */
export function hasMessenger() {
  const { appId, apiKey } = Config.intercom;
  return isPlayed || Boolean(appId && (process.env.EXPO_OS === "web" || apiKey));
}

/**
 * Whether customers can reach a person in this build. Otherwise, hide everything that leads to the
 * support team.
 */
export const hasSupport = () => hasMessenger() || Config.supportEmail !== "";
