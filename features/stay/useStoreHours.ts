import { useEffect, useMemo } from "react";

import {
  getDefaultDates,
  type ParsedStorageSpot,
  useBasket,
  useBasketValue,
} from "@/features/booking";
import { hasSameDateTime } from "@tarvik/utils/dateTexts";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";

import { settleAtStore } from "./settleAtStore";

/**
 * Until the customer chooses dates, the stay follows the store's hours. Answers whether it
 * does: before, the store would refuse to name a price.
 */
export function useStoreHours(store: ParsedStorageSpot | undefined) {
  const { checkIn, checkOut, hasChangedDates, hasDefaultDatesFromStoreHours, isLoading } =
    useBasketValue();
  const isFocused = useIsScreenFocused();
  const isChosen = hasChangedDates || hasDefaultDatesFromStoreHours || isLoading;

  const settled = useMemo(() => {
    if (!store || isChosen) return undefined;
    const stay = settleAtStore({ checkIn, checkOut }, store);
    if (hasSameDateTime(stay.checkIn, checkIn)) {
      return hasSameDateTime(stay.checkOut, checkOut) ? undefined : stay;
    }
    // By the new time the old pick-up may have passed, and half an hour is no stay.
    const later = getDefaultDates(stay.checkIn).checkOut;
    return settleAtStore({ checkIn: stay.checkIn, checkOut: later }, store);
  }, [store, isChosen, checkIn, checkOut]);

  useEffect(() => {
    // A screen above may be building the basket anew.
    if (!settled || !isFocused) return;
    useBasket.getState().updateDates(settled, { isDefaultDatesFromStoreHours: true });
  }, [settled, isFocused]);

  return store !== undefined && settled === undefined;
}
