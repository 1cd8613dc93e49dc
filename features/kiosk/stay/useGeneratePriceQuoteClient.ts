import { useCallback } from "react";
import { useQueryClient } from "@tanstack/react-query";

import { useGeneratePriceQuoteQuery, useTarvikSdk } from "@/api/hooks";
import { getBasket, toQuoteRequest, useStorageSpot } from "@/features/booking";
import type { DateTime } from "@tarvik/utils/dateTime";
import { getQueryErrorMessage, isQueryError } from "@tarvik/utils/getQueryErrorMessage";

const FRESH_MS = 60_000;

interface Stay {
  startTime: DateTime;
  endTime: DateTime;
}

/** Asks what the basket would cost on other dates, or why the store can't take it then. */
export function useGeneratePriceQuoteClient() {
  const queryClient = useQueryClient();
  const sdk = useTarvikSdk();
  const store = useStorageSpot();

  const generatePriceQuoteQuery = useCallback(
    async ({ startTime, endTime }: Stay) => {
      if (!store) return undefined;
      const basket = { ...getBasket(), checkIn: startTime, checkOut: endTime };
      const request = toQuoteRequest(basket, store);
      // The summary asks for the same, and finds it there. So does this, for dates that the guest
      // leaves as they are: a minute later the store hardly answers anything else.
      return queryClient.fetchQuery({
        queryKey: useGeneratePriceQuoteQuery.getKey(request),
        queryFn: () => sdk.GeneratePriceQuote(request),
        retry: false,
        staleTime: FRESH_MS,
      });
    },
    [queryClient, sdk, store],
  );
  const parseError = useCallback(
    (error: unknown) => (isQueryError(error) ? getQueryErrorMessage(error) : undefined),
    [],
  );
  return { generatePriceQuoteQuery, parseError };
}
