import { notifyManager, type Query, useQueryClient } from "@tanstack/react-query";
import { useCallback, useEffect, useMemo, useState, useSyncExternalStore } from "react";

/** From then on people are told, while the attempts go on. */
const FAILURES_TO_TELL = 2;
/** So long is a request without any answer waited for in silence. */
const PATIENCE_MS = 6000;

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

/** Whether a screen waits in vain for an operation, and the way to start it anew. */
export function useFailedQuery(operationName: string) {
  const client = useQueryClient();
  const filter = useMemo(
    () => ({ queryKey: [operationName], type: "active" as const }),
    [operationName],
  );
  const status = useSyncExternalStore(
    useCallback(
      (notify) => client.getQueryCache().subscribe(notifyManager.batchCalls(notify)),
      [client],
    ),
    () => {
      const queries = client.getQueryCache().findAll(filter);
      if (queries.some(isFailing)) return "failing";
      return queries.some(isWaiting) ? "waiting" : "fine";
    },
    () => "fine",
  );
  const [attempts, setAttempts] = useState(0);
  const isLate = useIsLate(status === "waiting", attempts);
  const retry = useCallback(async () => {
    setAttempts((before) => before + 1);
    // A query between two attempts would keep to its own pace.
    await client.cancelQueries(filter, { silent: true });
    await client.refetchQueries(filter);
  }, [client, filter]);
  return { hasFailed: status === "failing" || isLate, retry };
}

function useIsLate(isAwaited: boolean, attempts: number) {
  const [lateAttempt, setLateAttempt] = useState<number>();
  useEffect(() => {
    if (!isAwaited) return;
    const timer = setTimeout(() => setLateAttempt(attempts), PATIENCE_MS);
    return () => {
      clearTimeout(timer);
      setLateAttempt(undefined);
    };
  }, [isAwaited, attempts]);
  return isAwaited && lateAttempt === attempts;
}
