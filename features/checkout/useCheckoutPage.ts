import { useEffect, useState } from "react";

import {
  type ParsedStorageSpot,
  useBasketDates,
  useCheckout,
  usePriceQuote,
  useUnavailabilityStatus,
} from "@/features/booking";
import type { CardFormState } from "@/features/payments";
import { preloadStayEditors, useMovePassedStay } from "@/features/stay";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { whenIdle } from "@tarvik/utils/whenIdle";

import { useGuestEmail } from "./useGuestEmail";
import { usePay } from "./usePay";
import { usePaymentChoice } from "./usePaymentChoice";
import { useTrackPaymentCTA } from "./useTrackPaymentCTA";

/** What both layouts of the checkout draw. */
export function useCheckoutPage(store: ParsedStorageSpot, onIncomplete: () => void) {
  const { checkout } = useCheckout();
  const { error } = usePriceQuote();
  const { hasFailed } = useFailedQuery("GeneratePriceQuote");
  const availability = useUnavailabilityStatus({
    priceQuoteError: error,
    dates: useBasketDates(),
  });

  const [card, setCard] = useState<CardFormState>();
  const guest = useGuestEmail();
  const choice = usePaymentChoice();
  const payment = usePay({ card, guest, choice, onIncomplete });
  const { isPaying } = payment;

  // While money moves, a price that fails must not take the card away from under it.
  const isUnavailable = availability.isUnavailable && !isPaying;
  const movedStay = useMovePassedStay(store, !isPaying);
  useTrackPaymentCTA({ enabled: !isUnavailable });
  useEffect(() => whenIdle(preloadStayEditors), []);

  return {
    guest,
    choice,
    payment,
    setCard,
    movedStay,
    availability,
    isUnavailable,
    hasPriceFailed: !isPaying && (hasFailed || (Boolean(error) && !checkout.loading)),
  };
}
