import type { QueryClient } from "@tanstack/react-query";
import { sleep } from "@tarvik/utils/sleep";

const TIME_TO_RENDER = 100;

/**
 * Forgets all replies at once. Queries that screens still use load again, but only after the
 * screens have had time to stop asking for the former user's data. The promise resolves then.
 */
export async function clearQueryCache(client: QueryClient) {
  client.getMutationCache().clear();
  const queries = client.getQueryCache();
  for (const query of queries.getAll()) {
    // Don't remove a query that a screen uses: the screen would wait forever.
    if (query.getObserversCount() > 0) query.reset();
    else queries.remove(query);
  }
  await sleep(TIME_TO_RENDER);
  void client.refetchQueries({
    type: "active",
    predicate: ({ state }) => state.status === "pending" && state.fetchStatus === "idle",
  });
}
