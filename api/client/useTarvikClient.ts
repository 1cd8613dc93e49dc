import { Config } from "@tarvik/config/config";
import { useCallback, useMemo } from "react";

import { createTarvikClient } from "./tarvikClient";
import type { Given, TypedDocument } from "./typedDocument";

/** Sends one document, for callers that need no cache. */
export function useTarvikClient<Data, Variables>(document: TypedDocument<Data, Variables>) {
  const client = useClient();
  return useCallback(
    (variables: Given<Variables>) => client.request(document, variables),
    [client, document],
  );
}

/**
 * Makes a new client when somebody switches to another environment, whose back end is elsewhere.
 */
export function useClient() {
  const url = Config.apis.tarvik;
  // eslint-disable-next-line react-hooks/exhaustive-deps
  return useMemo(() => createTarvikClient(), [url]);
}
