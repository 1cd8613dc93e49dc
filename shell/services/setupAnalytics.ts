import { Analytics } from "@tarvik/analytics/analytics";
import { getAnonymousId } from "@tarvik/analytics/anonymousId";
import { Config } from "@tarvik/config/config";

/**
 * On the phone events are recorded from the start; in a browser the consent flow decides. Called
 * after the stored id is back: an earlier call would make every start a new person.
 */
export function setupAnalytics() {
  if (process.env.EXPO_OS === "web") return;
  Analytics.setup({ ...Config.segment, anonymousId: getAnonymousId() });
}
