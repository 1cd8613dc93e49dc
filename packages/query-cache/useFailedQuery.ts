import { notifyManager, type Query, type QueryClient, useQueryClient } from "@tanstack/react-query";
import { useMemo, useSyncExternalStore } from "react";

import { nop } from "@tarvik/utils/nop";

/** After this many failures the screen says so, while the app goes on trying. */
const FAILURES_TO_TELL = 2;
/**
 * How long to wait for an answer before the screen says that it failed. Each press on "try again"
 * doubles this.
 */
const PATIENCE_MS = 6000;
/** The longest wait, enough for requests on a slow connection. */
const MAX_PATIENCE_MS = 30_000;
/**
 * The waiting times by operation. They are kept outside of the hook, because a press may replace
 * the screen by another one that waits for the same.
 */
const patiences = new Map<string, number>();
const patienceOf = (operationName: string) => patiences.get(operationName) ?? PATIENCE_MS;

function isFailing({ state }: Query) {
  if (state.data !== undefined) return false;
  return (
    state.status === "error" ||
    state.fetchStatus === "paused" ||
    state.fetchFailureCount >= FAILURES_TO_TELL
  );
}

const isWaiting = ({ state }: Query) =>
  state.data === undefined && state.fetchStatus === "fetching";

/**
 * Tells whether an operation has failed or takes too long, and how to try again. Screens below this
 * one may have asked the same about other stores: pass an id to watch only one store.
 */
export function useFailedQuery(operationName: string, storeId?: string) {
  const client = useQueryClient();
  const { subscribe, getHasFailed, retry } = useMemo(
    () => watchOperation(client, operationName, storeId),
    [client, operationName, storeId],
  );
  const hasFailed = useSyncExternalStore(subscribe, getHasFailed, getHasFailed);
  return { hasFailed, retry };
}

/**
 * Reports only failures. If it also reported requests, the whole screen would render again for
 * each.
 */
function watchOperation(client: QueryClient, operationName: string, storeId?: string) {
  const cache = client.getQueryCache();
  const queryKey = storeId ? [operationName, { storeId }] : [operationName];
  const filter = { queryKey, type: "active" as const };
  let patience: ReturnType<typeof setTimeout> | undefined;
  let isLate = false;
  let check = nop;

  function waitAnew() {
    clearTimeout(patience);
    patience = undefined;
    isLate = false;
  }

  return {
    getHasFailed: () => isLate || cache.findAll(filter).some(isFailing),
    subscribe(tell: () => void) {
      check = () => {
        const queries = cache.findAll(filter);
        if (!queries.some(isWaiting)) {
          waitAnew();
          const isAnswered = queries.every(({ state }) => state.data !== undefined);
          if (queries.length > 0 && isAnswered) patiences.delete(operationName);
        } else {
          patience ??= setTimeout(() => {
            isLate = true;
            tell();
          }, patienceOf(operationName));
        }
        tell();
      };
      check();
      const stop = cache.subscribe(
        notifyManager.batchCalls(({ query }) => {
          if (query.queryKey[0] === operationName) check();
        }),
      );
      return () => {
        stop();
        waitAnew();
        check = nop;
      };
    },
    async retry() {
      // This cancels the request that is under way. On a slow connection the next one must get more
      // time, or none would ever arrive.
      patiences.set(operationName, Math.min(patienceOf(operationName) * 2, MAX_PATIENCE_MS));
      waitAnew();
      check();
      // Otherwise a query that waits for its next attempt would go on waiting.
      await client.cancelQueries(filter, { silent: true });
      await client.refetchQueries(filter);
    },
  };
}
