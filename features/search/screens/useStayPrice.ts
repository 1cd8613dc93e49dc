import { keepPreviousData } from "@tanstack/react-query";

import { useGeneratePriceQuoteQuery } from "@/api/hooks";
import {
  type ParsedStorageSpot,
  parsePriceQuote,
  toQuoteRequest,
  useBasketValue,
} from "@/features/booking";
import { formatStripeAmount } from "@tarvik/i18n/currency";

const FIVE_MINUTES = 300_000;

/** What the stay costs at a store that nobody has chosen yet; its page finds the price ready. */
export function useStayPrice(store: ParsedStorageSpot) {
  const { data, isPending, isPlaceholderData } = useGeneratePriceQuoteQuery(
    toQuoteRequest(useBasketValue(), store),
    { staleTime: FIVE_MINUTES, gcTime: FIVE_MINUTES, placeholderData: keepPreviousData },
  );
  const quote = parsePriceQuote(data?.generateStoragePriceQuote);
  return {
    price: quote && formatStripeAmount(quote.totalToPayWithCard, quote.currency),
    isLoading: isPending || isPlaceholderData,
  };
}
