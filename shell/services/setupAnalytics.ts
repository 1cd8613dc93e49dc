import { Analytics } from "@tarvik/analytics/analytics";
import { getAnonymousId } from "@tarvik/analytics/anonymousId";
import { Config } from "@tarvik/config/config";

/**
 * Starts analytics on phones. In a browser, the consent flow does that. Call this only after the
 * stored id has been read, or each start would count as a new person.
 */
export function setupAnalytics() {
  if (process.env.EXPO_OS === "web") return;
  Analytics.setup({ ...Config.segment, anonymousId: getAnonymousId() });
}
