import { MutationCache, QueryCache, QueryClient } from "@tanstack/react-query";
import { isAnswered } from "@tarvik/utils/getQueryErrorMessage";

import { isForbidden } from "./clientError";
import { reportMutationFailure, reportQueryFailure } from "./reportFailure";

/**
 * Doesn't repeat a request that the back end has refused. Any other one is sent up to five times.
 */
function shouldRetry(earlierFailures: number, error: Error) {
  if (isForbidden(error) || isAnswered(error)) return false;
  return earlierFailures <= 3;
}

/** All server data of the app. */
export const queryCacheClient = new QueryClient({
  queryCache: new QueryCache({ onError: reportQueryFailure }),
  mutationCache: new MutationCache({ onError: reportMutationFailure }),
  defaultOptions: {
    queries: { networkMode: "offlineFirst", retry: shouldRetry },
    // Otherwise a browser that thinks it is offline would hold a booking back, and send it later.
    mutations: { networkMode: "always" },
  },
});
