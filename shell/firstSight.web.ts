import { showFirstStore } from "@/features/search/list/showFirstStore";
import { restoreAnonymousId } from "@tarvik/analytics/anonymousId";
import { initInMemoryAuthToken } from "@tarvik/auth/authToken";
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
  await applyStoredEnvironment();
  await Promise.all([restoreAnonymousId(), initInMemoryAuthToken()]);
  await showFirstStore();
}).then(() => dispatchEvent(new Event("firstsight")));
