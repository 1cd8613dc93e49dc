import { MutationCache, QueryCache, QueryClient } from "@tanstack/react-query";

import { isForbidden, isServerError } from "./clientError";
import { reportMutationFailure, reportQueryFailure } from "./reportFailure";

/** A refusal stays a refusal; anything else may pass: five attempts in all. */
function shouldRetry(earlierFailures: number, error: Error) {
  if (isForbidden(error) || (isServerError(error) && error.response.errors?.length)) return false;
  return earlierFailures <= 3;
}

/** All server data of the app. */
export const queryCacheClient = new QueryClient({
  queryCache: new QueryCache({ onError: reportQueryFailure }),
  mutationCache: new MutationCache({ onError: reportMutationFailure }),
  defaultOptions: {
    queries: { networkMode: "offlineFirst", retry: shouldRetry },
    // A browser that believes it is offline would hold a booking back and send it later.
    mutations: { networkMode: "always" },
  },
});
