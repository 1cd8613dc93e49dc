import { useQueryClient } from "@tanstack/react-query";
import { useCallback } from "react";

/** Refreshes all cached replies of the named operations, whatever their variables. */
export function useInvalidateQueries() {
  const client = useQueryClient();
  return useCallback(
    async (...operationNames: string[]) => {
      await Promise.all(
        operationNames.map((name) => client.invalidateQueries({ queryKey: [name] })),
      );
    },
    [client],
  );
}
