import { useEffect, useMemo } from "react";

import {
  getDefaultDates,
  type ParsedStorageSpot,
  useBasket,
  useBasketValue,
} from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";
import { hasSameDateTime } from "@tarvik/utils/dateTexts";

import { getBestCheckInOutTime } from "./getBestCheckInOutTime";
import { getSchedule } from "./schedule";
import { settleAtStore } from "./settleAtStore";
import type { StayDates, StayStore } from "./types";

/** The stay that comes nearest to one whose time may have passed. */
export function moveToStoreHours({ checkIn, checkOut }: StayDates, store: StayStore): StayDates {
  const stay = settleAtStore({ checkIn, checkOut }, store);
  if (hasSameDateTime(stay.checkIn, checkIn)) return stay;
  // By the new time the old pick-up may have passed, and half an hour is no stay.
  const later = getDefaultDates(stay.checkIn).checkOut;
  return settleAtStore({ checkIn: stay.checkIn, checkOut: later }, store);
}

/** The basket's dates are wall-clock times in the device's own zone. */
const toBasketDate = (date: StayDates["checkIn"]) => date.setZone("local", { keepLocalTime: true });

function findStay(current: StayDates, store: StayStore) {
  const best = getBestCheckInOutTime(getSchedule(store));
  if (!best) return { stay: moveToStoreHours(current, store), isBest: false };
  const wanted = { checkIn: toBasketDate(best.checkIn), checkOut: toBasketDate(best.checkOut) };
  return { stay: settleAtStore(wanted, store), isBest: true };
}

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
    const found = findStay({ checkIn, checkOut }, store);
    const { stay } = found;
    const isSame =
      hasSameDateTime(stay.checkIn, checkIn) && hasSameDateTime(stay.checkOut, checkOut);
    return isSame ? undefined : found;
  }, [store, isChosen, checkIn, checkOut]);

  useEffect(() => {
    // A screen above may be building the basket anew.
    if (!settled || !isFocused) return;
    const { stay, isBest } = settled;
    if (isBest) {
      Analytics.track(InteractionEvents.UseStoreHoursAsDefaultCheckInOut, {
        prevStoreStatus: store?.displayStatus,
        prevCheckIn: checkIn.toISO(),
        prevCheckOut: checkOut.toISO(),
        checkIn: stay.checkIn.toISO(),
        checkOut: stay.checkOut.toISO(),
      });
    }
    useBasket.getState().updateDates(stay, { isDefaultDatesFromStoreHours: true });
    // The dates before are only reported.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [settled, isFocused]);

  return store !== undefined && settled === undefined;
}
