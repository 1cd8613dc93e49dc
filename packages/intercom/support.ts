import { Config } from "@tarvik/config/config";

/** Development builds, and those that name a sandbox, play the messenger. */
const isPlayed = __DEV__ || Boolean(process.env.EXPO_PUBLIC_SANDBOX_URL);

/** Its SDK for phones needs a second key. */
export function hasMessenger() {
  const { appId, apiKey } = Config.intercom;
  return isPlayed || Boolean(appId && (process.env.EXPO_OS === "web" || apiKey));
}

/**
 * Whether customers can reach a person in this build. Whatever leads them to the support team shows
 * only then.
 */
export const hasSupport = () => hasMessenger() || Config.supportEmail !== "";
