import { type Basket, followStoreClock, getDefaultDates } from "@/features/booking";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { hasSameDateTime } from "@tarvik/utils/dateTexts";
import { composeDateTime, isSameDay } from "@tarvik/utils/dateTime";

import { getOfferedHours } from "./changeStay";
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

/** Nobody is sent to a door that closes in their face. */
function hasMargin(stay: StayDates, store: StayStore) {
  const later = { checkIn: stay.checkIn.plus(MARGIN), checkOut: stay.checkOut.plus(MARGIN) };
  return hasSameDateTime(settleAtStore(later, store).checkIn, later.checkIn);
}

/** Where that would happen today, the next day it is open for longer. */
function leaveMargin(stay: StayDates, store: StayStore): StayDates {
  if (hasMargin(stay, store)) return stay;
  const nextDay = stay.checkIn.plus({ days: 1 }).startOf("day");
  const opens = settleAtStore({ checkIn: nextDay, checkOut: nextDay }, store).checkIn;
  return settleAtStore(getDefaultDates(opens.plus(MARGIN)), store);
}

/** Where the next opening is days away, the bags are collected on the day that they come. */
function endWithinADay(stay: StayDates, store: StayStore): StayDates {
  if (stay.checkOut <= stay.checkIn.plus({ days: 1 })) return stay;
  const lastHour = getOfferedHours(stay.checkIn, "checkOut", getSchedule(store)).at(-1);
  if (lastHour === undefined) return stay;
  return { ...stay, checkOut: composeDateTime(stay.checkIn, lastHour) };
}

/** The basket's dates are wall-clock times in the device's own zone. */
const toBasketDate = (date: StayDates["checkIn"]) =>
  date.setZone("default", { keepLocalTime: true });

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
  const start = hasDefaultDatesFromStoreHours && !isOfStore ? getDefaultDates() : dates;
  const unchosen = { ...start, hasChangedDates: false, hasDefaultDatesFromStoreHours: false };
  const wanted = followStoreClock(unchosen, store.city?.timezone ?? "") ?? start;
  if (canTake(wanted, store)) return { ...wanted, isFromHours: false };

  const best = getBestCheckInOutTime(getSchedule(store));
  if (!best) {
    const nearest = leaveMargin(moveToStoreHours(wanted, store), store);
    return { ...endWithinADay(nearest, store), isFromHours: false };
  }
  const today = { checkIn: toBasketDate(best.checkIn), checkOut: toBasketDate(best.checkOut) };
  return { ...settleAtStore(today, store), isFromHours: true };
}

/** On a page left open, the clock moves the dates on, perhaps past the store's closing time. */
const isMovedOut = (dates: StayDates, store: StayStore) =>
  dates.checkIn > toBasketDate(storeNow(store)) && !canTake(dates, store);

const canTake = (dates: StayDates, store: StayStore) =>
  isSameStay(settleAtStore(dates, store), dates) && hasMargin(dates, store);

const datesOf = ({ checkIn, checkOut }: StayDates): StayDates => ({ checkIn, checkOut });

/** Whoever looks up the checkout half an hour later still means the same stay. */
const LATE_MINUTES = 30;

/** A stay that has begun long ago can't be booked: phones keep a checkout open overnight. */
export function hasPassed({ checkIn }: Pick<StayDates, "checkIn">, store: StayStore) {
  const now = storeNow(store).setZone(checkIn.zone, { keepLocalTime: true });
  return now.diff(checkIn).as("minutes") > LATE_MINUTES;
}

type BasketDates = Pick<Basket, "checkIn" | "checkOut" | "hasChangedDates" | "readStay">;

/**
 * Whether the clock has made another stay of the one that was read. Who has chosen no times expects
 * the drop-off to be "soon", and the pick-up to stay.
 */
export function isUnexpected({ readStay, hasChangedDates, ...dates }: BasketDates) {
  if (!readStay || isSameStay(readStay, dates)) return false;
  return (
    hasChangedDates ||
    !hasSameDateTime(readStay.checkOut, dates.checkOut) ||
    !isSameDay(readStay.checkIn, dates.checkIn)
  );
}
