import { showFirstStore } from "@/features/search/list/showFirstStore";
import { restoreAnonymousId } from "@tarvik/analytics/anonymousId";
import { initInMemoryAuthToken } from "@tarvik/auth/authToken";
import { DEFAULT_LOCALE } from "@tarvik/i18n/locales";
import { Settings } from "@tarvik/utils/dateTime";
// This is tiny and needed at once. As a file of its own, it would cost another request.
import "@tarvik/flags/sdk";

import { applyStoredEnvironment } from "./applyStoredEnvironment";
import { attempt } from "./attempt";
import "./firstAddress";

/**
 * Shows the nearest store while the app is still loading. The code for this comes in a file before
 * the app's own. The page starts the app's scripts on the "firstsight" event.
 */
void attempt(async () => {
  // Otherwise the first date would ask the browser for its language. On a slow phone, that would
  // delay the request for stores.
  Settings.defaultLocale = DEFAULT_LOCALE;
  await applyStoredEnvironment();
  await Promise.all([restoreAnonymousId(), initInMemoryAuthToken()]);
  await showFirstStore();
}).then(() => dispatchEvent(new Event("firstsight")));
