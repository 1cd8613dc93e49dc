import { keepPreviousData } from "@tanstack/react-query";

import { useGeneratePriceQuoteQuery } from "@/api/hooks";
import {
  type ParsedStorageSpot,
  parsePriceQuote,
  toQuoteRequest,
  useBasketValue,
} from "@/features/booking";
import type { StayDates } from "@/features/stay";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";

const FIVE_MINUTES = 300_000;

/**
 * The price of the stay at a store that nobody has opened yet. The reply is cached, so the next
 * page shows the price at once.
 */
export function useStayPrice(store: ParsedStorageSpot, { checkIn, checkOut }: StayDates) {
  const basket = useBasketValue();
  const isFocused = useIsScreenFocused();
  const { data, isPending, isPlaceholderData, isError } = useGeneratePriceQuoteQuery(
    toQuoteRequest({ ...basket, checkIn, checkOut }, store),
    {
      enabled: isFocused,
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
