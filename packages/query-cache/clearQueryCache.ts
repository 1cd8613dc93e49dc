import type { QueryClient } from "@tanstack/react-query";
import { sleep } from "@tarvik/utils/sleep";

const TIME_TO_RENDER = 100;

/**
 * Forgets all replies at once. Queries in use start again, but only after the screens have had the
 * time to switch off what belonged to the former user; then it settles.
 */
export async function clearQueryCache(client: QueryClient) {
  client.getMutationCache().clear();
  const queries = client.getQueryCache();
  for (const query of queries.getAll()) {
    // A removed query would never answer the screens that wait for it.
    if (query.getObserversCount() > 0) query.reset();
    else queries.remove(query);
  }
  await sleep(TIME_TO_RENDER);
  void client.refetchQueries({
    type: "active",
    predicate: ({ state }) => state.status === "pending" && state.fetchStatus === "idle",
  });
}
