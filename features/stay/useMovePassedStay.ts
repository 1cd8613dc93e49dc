import { useState } from "react";

import { useBasket, useBasketDates } from "@/features/booking";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { useNow } from "@tarvik/utils/useNow";

import type { StayDates, StayStore } from "./types";
import { isSameStay, moveToStoreHours } from "./stayAtStore";

/** Whoever looks up the checkout half an hour later still means the same stay. */
const LATE_MINUTES = 30;

/** A stay that has begun long ago can't be booked: phones keep a checkout open overnight. */
export function hasPassed({ checkIn }: Pick<StayDates, "checkIn">, store: StayStore) {
  const now = storeNow(store).setZone(checkIn.zone, { keepLocalTime: true });
  return now.diff(checkIn).as("minutes") > LATE_MINUTES;
}

/**
 * Moves the basket's dates on when their time has passed. Answers with the new ones where their
 * customer would not expect them, until others are chosen.
 */
export function useMovePassedStay(store: StayStore, isAllowed: boolean) {
  const dates = useBasketDates();
  useNow();
  const [unexpected, setUnexpected] = useState<StayDates>();
  const mustMove = isAllowed && hasPassed(dates, store);
  useScreenFocusEffect(() => {
    if (!mustMove) return;
    const { basket, updateDates } = useBasket.getState();
    const stay = moveToStoreHours(basket, store);
    const isOtherDay =
      !stay.checkIn.hasSame(basket.checkIn, "day") ||
      !stay.checkOut.hasSame(basket.checkOut, "day");
    if (basket.hasChangedDates || isOtherDay) setUnexpected(stay);
    updateDates(stay, {
      isDefaultDatesFromStoreHours: !basket.hasChangedDates,
      storeId: store.id,
    });
  }, [mustMove, store]);
  return unexpected && isSameStay(unexpected, dates) ? unexpected : undefined;
}
