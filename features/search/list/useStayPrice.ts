import { keepPreviousData } from "@tanstack/react-query";

import { useGeneratePriceQuoteQuery } from "@/api/hooks";
import {
  followStoreClock,
  type ParsedStorageSpot,
  parsePriceQuote,
  toQuoteRequest,
  useBasketValue,
} from "@/features/booking";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";

const FIVE_MINUTES = 300_000;

/** What the stay costs at a store that nobody has chosen yet; its page finds the price ready. */
export function useStayPrice(store: ParsedStorageSpot) {
  const basket = useBasketValue();
  const isFocused = useIsScreenFocused();
  // Elsewhere in the world the dates are about to be moved.
  const isSettled = !followStoreClock(basket, store.city?.timezone ?? "");
  const { data, isPending, isPlaceholderData, isError } = useGeneratePriceQuoteQuery(
    toQuoteRequest(basket, store),
    {
      enabled: isFocused && isSettled,
      staleTime: FIVE_MINUTES,
      gcTime: FIVE_MINUTES,
      placeholderData: keepPreviousData,
    },
  );
  const quote = parsePriceQuote(data?.generateStoragePriceQuote);
  return {
    price: quote && formatStripeAmount(quote.totalToPayWithCard, quote.currency),
    isLoading: isPending || isPlaceholderData,
    isRefused: isError,
  };
}
