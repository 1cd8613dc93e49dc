import { useMemo, useRef } from "react";

import {
  getBasket,
  type ParsedStorageSpot,
  parseStorageSpot,
  setBasket,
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
export function useStoreHours(store: ParsedStorageSpot | undefined, { isCheckout = false } = {}) {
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
      isByClock: true,
    });
    // The dates before are only reported.
  }, [moved]);

  const isWithinHours = store !== undefined && moved === undefined;
  useRememberReadStay(isWithinHours ? store.id : undefined, isCheckout);
  return isWithinHours;
}

/**
 * Keeps the stay that a store's page has shown first. The checkout goes by what was read there: it
 * may be opened hours later.
 */
function useRememberReadStay(storeId: string | undefined, isCheckout: boolean) {
  const readStay = useBasket(({ basket }) => basket.readStay);
  const hasRead = useRef(isCheckout);
  useScreenFocusEffect(() => {
    if (!storeId) return;
    const isOfStore = readStay && (readStay.storeId ?? storeId) === storeId;
    if (isOfStore && hasRead.current) return;
    hasRead.current = true;
    const { checkIn, checkOut } = getBasket();
    setBasket({ readStay: { checkIn, checkOut, storeId } });
  }, [storeId, readStay]);
}
