import { setDefaultTimezone } from "@tarvik/utils/timezone";
import { setupPushNotifications } from "@/features/booking/user/pushNotifications";
import { initInMemoryAuthToken } from "@tarvik/auth/authToken";
import { Config, loadConfig } from "@tarvik/config/config";
import { Datadog } from "@tarvik/datadog/datadog";
import { DEFAULT_LOCALE } from "@tarvik/i18n/locales";
import { detectLocale, setLocale } from "@tarvik/rn-app/locale";
import { storesRestored } from "@tarvik/storage/createZustandStore";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";
import { withTimeout } from "@tarvik/utils/withTimeout";

import { setupNetInfo } from "./services/networkState";
import { setupAnalytics } from "./services/setupAnalytics";
import { requestTrackingPermission } from "./services/trackingPermission";

/** A language's table may be slow to arrive; the app then starts in English and changes over. */
const LOCALE_LIMIT = 4000;

/** One broken step costs that step only: the app always opens. */
async function attempt(step: () => unknown) {
  try {
    await step();
  } catch (error) {
    Datadog.logger.error(String(error), { error });
  }
}

async function applyStoredEnvironment() {
  const name = await Persistency.getItem(PersistencyKeys.ENVIRONMENT_KEY);
  if (name) loadConfig(name);
}

async function applyLocale() {
  try {
    await setLocale(await detectLocale(Config.locales));
  } catch (error) {
    await setLocale(DEFAULT_LOCALE).catch(() => {});
    throw error;
  }
}

async function restoreIdentity() {
  await storesRestored();
  setupAnalytics();
}

/** Everything that the first screen relies on, in the order in which it is needed. */
export async function startUp() {
  Datadog.addTiming("[App] Loading resources");
  await attempt(applyStoredEnvironment);
  Datadog.addTiming("[App] Loaded config");

  await Promise.all([
    attempt(setDefaultTimezone),
    attempt(requestTrackingPermission),
    attempt(withTimeout({ asyncFn: applyLocale, ms: LOCALE_LIMIT, label: "locale" })),
    attempt(restoreIdentity),
    attempt(initInMemoryAuthToken),
  ]);
  Datadog.addTiming("[App] Loaded Configcat and Initial resources");

  await attempt(() => setupNetInfo({ reachabilityUrl: `${Config.apis.tarvik}/ping` }));
  await attempt(() => setupPushNotifications(Config.appBuild.projectId));
  Datadog.addTiming("[App] Setup push notifications");
  Datadog.addTiming("[App] Resources loaded");
}
