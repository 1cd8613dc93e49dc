import { type Basket, followStoreClock, getDefaultDates } from "@/features/booking";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { hasSameDateTime } from "@tarvik/utils/dateTexts";

import { getBestCheckInOutTime, MARGIN } from "./getBestCheckInOutTime";
import { getSchedule } from "./schedule";
import { settleAtStore } from "./settleAtStore";
import type { StayDates, StayStore } from "./types";

/** The stay that comes nearest to one whose time may have passed. */
export function moveToStoreHours({ checkIn, checkOut }: StayDates, store: StayStore): StayDates {
  const stay = settleAtStore({ checkIn, checkOut }, store);
  // The pick-up holds, unless it has passed by the new time: half an hour is no stay.
  const isStay = stay.checkOut.diff(stay.checkIn).as("minutes") > 30;
  if (isStay || hasSameDateTime(stay.checkIn, checkIn)) return stay;
  const later = getDefaultDates(stay.checkIn).checkOut;
  return settleAtStore({ checkIn: stay.checkIn, checkOut: later }, store);
}

/** Nobody is sent to a door that closes in their face: the next day it is open for longer. */
function leaveMargin(stay: StayDates, store: StayStore): StayDates {
  const later = { checkIn: stay.checkIn.plus(MARGIN), checkOut: stay.checkOut.plus(MARGIN) };
  if (hasSameDateTime(settleAtStore(later, store).checkIn, later.checkIn)) return stay;
  const nextDay = stay.checkIn.plus({ days: 1 }).startOf("day");
  const opens = settleAtStore({ checkIn: nextDay, checkOut: nextDay }, store).checkIn;
  return settleAtStore(getDefaultDates(opens.plus(MARGIN)), store);
}

/** The basket's dates are wall-clock times in the device's own zone. */
const toBasketDate = (date: StayDates["checkIn"]) => date.setZone("local", { keepLocalTime: true });

export const isSameStay = (a: StayDates, b: StayDates) =>
  hasSameDateTime(a.checkIn, b.checkIn) && hasSameDateTime(a.checkOut, b.checkOut);

type DatesInBasket = Pick<
  Basket,
  "checkIn" | "checkOut" | "hasChangedDates" | "hasDefaultDatesFromStoreHours" | "datesOfStore"
>;

interface StayAtStore extends StayDates {
  /** The store's hours have made it, as they leave nothing of the stay on screen. */
  isFromHours: boolean;
}

/**
 * The stay that a store is booked for. Chosen dates hold. Others hold as well wherever the store
 * can take them, so that search, store and checkout all name the same times.
 */
export function getStayAtStore(basket: DatesInBasket, store: StayStore): StayAtStore {
  const { hasChangedDates, hasDefaultDatesFromStoreHours, datesOfStore } = basket;
  const dates = datesOf(basket);
  const isOfStore = hasDefaultDatesFromStoreHours && datesOfStore === store.id;
  if (hasChangedDates || (isOfStore && !isMovedOut(dates, store))) {
    return { ...dates, isFromHours: false };
  }

  // An earlier store's hours say nothing about this one.
  const start = hasDefaultDatesFromStoreHours
    ? { ...basket, ...getDefaultDates(), hasDefaultDatesFromStoreHours: false }
    : basket;
  const wanted = followStoreClock(start, store.city?.timezone ?? "") ?? datesOf(start);
  if (isSameStay(settleAtStore(wanted, store), wanted)) return { ...wanted, isFromHours: false };

  const best = getBestCheckInOutTime(getSchedule(store));
  if (!best) return { ...leaveMargin(moveToStoreHours(wanted, store), store), isFromHours: false };
  const today = { checkIn: toBasketDate(best.checkIn), checkOut: toBasketDate(best.checkOut) };
  return { ...settleAtStore(today, store), isFromHours: true };
}

/** On a page left open, the clock moves the dates on, perhaps past the store's closing time. */
const isMovedOut = (dates: StayDates, store: StayStore) =>
  dates.checkIn > toBasketDate(storeNow(store)) && !isSameStay(settleAtStore(dates, store), dates);

const datesOf = ({ checkIn, checkOut }: StayDates): StayDates => ({ checkIn, checkOut });
