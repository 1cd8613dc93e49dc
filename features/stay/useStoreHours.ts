import { useMemo } from "react";

import {
  type ParsedStorageSpot,
  parseStorageSpot,
  useBasket,
  useBasketValue,
} from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { useNow } from "@tarvik/utils/useNow";

import { getStayAtStore, isSameStay } from "./stayAtStore";

/** What a booking at a listed store would be for, before its page is open. */
export function useStayAtStore(store: ParsedStorageSpot) {
  const basket = useBasketValue();
  const minute = useNow();
  return useMemo(
    () => getStayAtStore(basket, parseStorageSpot({ store, context: {} })),
    // With each minute a half hour may pass.
    // eslint-disable-next-line react-hooks/exhaustive-deps
    [basket, store, minute],
  );
}

/**
 * Until the customer chooses dates, the stay follows the store's hours. Answers whether it
 * does: before, the store would refuse to name a price.
 */
export function useStoreHours(store: ParsedStorageSpot | undefined) {
  const basket = useBasketValue();
  const { checkIn, checkOut, isLoading } = basket;

  const moved = useMemo(() => {
    if (!store || isLoading) return undefined;
    const stay = getStayAtStore(basket, store);
    return isSameStay(stay, basket) ? undefined : stay;
  }, [store, basket, isLoading]);

  // A screen above may be building the basket anew.
  useScreenFocusEffect(() => {
    if (!store || !moved) return;
    const { isFromHours, ...stay } = moved;
    if (isFromHours) {
      Analytics.track(InteractionEvents.UseStoreHoursAsDefaultCheckInOut, {
        prevStoreStatus: store.displayStatus,
        prevCheckIn: checkIn.toISO(),
        prevCheckOut: checkOut.toISO(),
        checkIn: stay.checkIn.toISO(),
        checkOut: stay.checkOut.toISO(),
      });
    }
    useBasket.getState().updateDates(stay, {
      isDefaultDatesFromStoreHours: true,
      storeId: store.id,
    });
    // The dates before are only reported.
  }, [moved]);

  return store !== undefined && moved === undefined;
}
