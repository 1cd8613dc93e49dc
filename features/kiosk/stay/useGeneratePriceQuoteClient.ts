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

/** Asks for the basket's price on other dates, or why the store can't take it then. */
export function useGeneratePriceQuoteClient() {
  const queryClient = useQueryClient();
  const sdk = useTarvikSdk();
  const store = useStorageSpot();

  const generatePriceQuoteQuery = useCallback(
    async ({ startTime, endTime }: Stay) => {
      if (!store) return undefined;
      const basket = { ...getBasket(), checkIn: startTime, checkOut: endTime };
      const request = toQuoteRequest(basket, store);
      // Cache the answer: the summary asks for the same price, and so does this screen if the guest
      // leaves the dates as they are. The price hardly changes within a minute.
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
