import { showFirstStore } from "@/features/search/list/showFirstStore";
import { restoreAnonymousId } from "@tarvik/analytics/anonymousId";
import { initInMemoryAuthToken } from "@tarvik/auth/authToken";
import { DEFAULT_LOCALE } from "@tarvik/i18n/locales";
import { Settings } from "@tarvik/utils/dateTime";
// A few bytes, and asked for at once: as a file of its own it would cost a round trip.
import "@tarvik/flags/sdk";

import { applyStoredEnvironment } from "./applyStoredEnvironment";
import { attempt } from "./attempt";
import "./firstAddress";

/**
 * What is near shows while the app still loads: all that this takes comes in a file before the
 * app's own, which waits in the page for the event.
 */
void attempt(async () => {
  // Else the first date asks the browser for it, which keeps a slow phone from asking for stores.
  Settings.defaultLocale = DEFAULT_LOCALE;
  await applyStoredEnvironment();
  await Promise.all([restoreAnonymousId(), initInMemoryAuthToken()]);
  await showFirstStore();
}).then(() => dispatchEvent(new Event("firstsight")));
