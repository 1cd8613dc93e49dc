import { notifyManager, type Query, type QueryClient, useQueryClient } from "@tanstack/react-query";
import { useMemo, useSyncExternalStore } from "react";

import { nop } from "@tarvik/utils/nop";

/** From then on people are told, while the attempts go on. */
const FAILURES_TO_TELL = 2;
/** So long is a request without any answer waited for in silence, and twice as long after each press. */
const PATIENCE_MS = 6000;
/** As long as a slow line's requests may take: nobody has to look at a busy button for minutes. */
const MAX_PATIENCE_MS = 30_000;
/** By operation: the press may put another screen in this one's place, which waits on. */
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
 * Whether a screen waits in vain for an operation, and the way to start it anew. Screens that stand
 * below may have asked the same of other stores: with an id, only what concerns that store counts.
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

/** Tells of failures only: a request under way must not draw the whole screen anew. */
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
      // The press gives up what was on its way: on a slow line that would never arrive.
      patiences.set(operationName, Math.min(patienceOf(operationName) * 2, MAX_PATIENCE_MS));
      waitAnew();
      check();
      // A query between two attempts would keep to its own pace.
      await client.cancelQueries(filter, { silent: true });
      await client.refetchQueries(filter);
    },
  };
}
