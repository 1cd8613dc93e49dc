import { notifyManager, type Query, useQueryClient } from "@tanstack/react-query";
import { useCallback, useMemo, useSyncExternalStore } from "react";

/** From then on people are told, while the attempts go on. */
const FAILURES_TO_TELL = 2;

function isFailing({ state }: Query) {
  if (state.data !== undefined) return false;
  return (
    state.status === "error" ||
    state.fetchStatus === "paused" ||
    state.fetchFailureCount >= FAILURES_TO_TELL
  );
}

/** Whether a screen waits in vain for an operation, and the way to start it anew. */
export function useFailedQuery(operationName: string) {
  const client = useQueryClient();
  const filter = useMemo(
    () => ({ queryKey: [operationName], type: "active" as const }),
    [operationName],
  );
  const hasFailed = useSyncExternalStore(
    useCallback(
      (notify) => client.getQueryCache().subscribe(notifyManager.batchCalls(notify)),
      [client],
    ),
    () => client.getQueryCache().findAll(filter).some(isFailing),
    () => false,
  );
  const retry = useCallback(async () => {
    // A query between two attempts would keep to its own pace.
    await client.cancelQueries(filter, { silent: true });
    await client.refetchQueries(filter);
  }, [client, filter]);
  return { hasFailed, retry };
}
