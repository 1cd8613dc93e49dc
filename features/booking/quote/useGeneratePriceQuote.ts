import { keepPreviousData } from "@tanstack/react-query";
import { useEffect } from "react";

import { useGeneratePriceQuoteQuery } from "@/api/hooks";
import { FIVE_MINUTES_MS } from "@tarvik/utils/useNow";

import { useBasketValue } from "../basket/useBasket";
import { useStorageSpot } from "../storageSpot/StorageSpotProvider";
import { trackPriceQuote } from "../tracking/commerceTrackers";
import { toQuoteRequest } from "./quoteRequest";

/** Asks the back end what the basket costs at the current store. */
export function useGeneratePriceQuote() {
  const store = useStorageSpot();
  const request = toQuoteRequest(useBasketValue(), store);
  const query = useGeneratePriceQuoteQuery(request, {
    enabled: Boolean(store),
    staleTime: FIVE_MINUTES_MS,
    gcTime: FIVE_MINUTES_MS,
    placeholderData: keepPreviousData,
    select: (data) => data.generateStoragePriceQuote,
  });
  const { data: priceQuote, error, isPlaceholderData, isPending, isStale, isFetching } = query;
  // The cached price may be hours old, such as last night's. While a new one loads, don't count it
  // as known.
  const isOutdated = isStale && isFetching;

  useEffect(() => {
    if (isPlaceholderData) return;
    trackPriceQuote({ priceQuote, store, error });
  }, [priceQuote, store, error, isPlaceholderData]);

  return {
    ...query,
    request,
    /** The price of the current basket is still loading. */
    isAwaited: Boolean(store) && (isPending || isPlaceholderData || isOutdated),
  };
}
