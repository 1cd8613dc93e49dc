import { DateTime } from "luxon";
import type {
  DisplayStatus,
  OpeningHour,
  OpeningHourException,
  Stay,
  StayRefusal,
  Store,
} from "./types";

const DAY = 86_400;
/**
 * How late a check-in may be booked, in seconds. At the counter, people may choose a time that has
 * just passed.
 */
const LATE_CHECK_IN = 3_600;

/** In seconds from the start of a day, both ends included. More than `DAY` means the next day. */
type Span = { from: number; to: number };
type Special = { firstDay: number; lastDay: number; span: Span | null };
type Timetable = { weekly: Span[][]; specials: Special[] };

/**
 * Keeps the times that were read. A search asks thousands of stores about the same few, and time
 * zones are slow.
 */
const wallTimes = new Map<string, number | null>();
const timetables = new WeakMap<Store, Timetable>();

function secondsOf(time: string): number {
  const [hours = 0, minutes = 0, seconds = 0] = time.split(":").map(Number);
  return hours * 3_600 + minutes * 60 + seconds;
}

function spanOf({ openTime, closeTime }: Pick<OpeningHour, "openTime" | "closeTime">): Span {
  const from = secondsOf(openTime);
  const to = secondsOf(closeTime);
  if (from === to) return { from: 0, to: DAY - 1 };
  // Midnight already belongs to the next day.
  if (to === 0) return { from, to: DAY - 1 };
  return { from, to: to > from ? to : to + DAY };
}

const dayNumber = (date: string) =>
  Math.floor(Date.parse(`${date.slice(0, 10)}T00:00Z`) / 1000 / DAY);

function specialOf(exception: OpeningHourException): Special {
  const { startDate, endDate, openTime, closeTime, closed } = exception;
  return {
    firstDay: dayNumber(startDate),
    lastDay: dayNumber(endDate),
    span: closed || !openTime || !closeTime ? null : spanOf({ openTime, closeTime }),
  };
}

function timetableOf(store: Store): Timetable {
  let timetable = timetables.get(store);
  if (!timetable) {
    timetable = {
      weekly: Array.from({ length: 7 }, (_, day) =>
        store.openingHours.filter((hour) => hour.dayOfWeek === day).map(spanOf),
      ),
      specials: store.openingHourExceptions.map(specialOf),
    };
    timetables.set(store, timetable);
  }
  return timetable;
}

function spansOn({ weekly, specials }: Timetable, day: number): Span[] {
  const today = specials.filter((special) => special.firstDay <= day && day <= special.lastDay);
  if (today.length === 0) {
    // 1 January 1970 was a Thursday, which is 3 if Monday is 0.
    return weekly[(day + 3) % 7] ?? [];
  }
  if (today[0]?.span === null) return [];
  return today.flatMap((special) => special.span ?? []);
}

/**
 * Returns the time that the clock in a time zone shows, in seconds since 1970, or null if the text
 * is no time. A text without an offset is already what that clock shows.
 */
function wallTime(moment: string | Date, timezone: string): number | null {
  const text = typeof moment === "string" ? moment : moment.toISOString();
  const key = `${text} ${timezone}`;
  let time = wallTimes.get(key);
  if (time === undefined) {
    const local = DateTime.fromISO(text, { zone: timezone });
    time = local.isValid ? Math.floor(local.toSeconds()) + local.offset * 60 : null;
    if (wallTimes.size > 1000) wallTimes.clear();
    wallTimes.set(key, time);
  }
  return time;
}

function isOpenAtWallTime(store: Store, moment: number): boolean {
  const timetable = timetableOf(store);
  const day = Math.floor(moment / DAY);
  const second = moment - day * DAY;
  const holds = (shift: number) => (span: Span) =>
    span.from <= second + shift && second + shift <= span.to;
  return spansOn(timetable, day).some(holds(0)) || spansOn(timetable, day - 1).some(holds(DAY));
}

/** A text without an offset is a time on the store's clock. */
export function isOpenAt(store: Store, moment: string | Date): boolean {
  const time = wallTime(moment, store.city.timezone);
  return time !== null && isOpenAtWallTime(store, time);
}

/** Counts each 24 hours that have begun. */
const countDays = (from: number, to: number) => Math.max(1, Math.ceil((to - from) / DAY));

function isTooLong(store: Store, from: number, to: number): boolean {
  return store.maxDays !== null && countDays(from, to) > store.maxDays;
}

function isTooFarAhead(store: Store, from: number, now: number): boolean {
  const daysAhead = Math.floor(from / DAY) - Math.floor(now / DAY);
  return store.maxDaysInAdvance !== null && daysAhead > store.maxDaysInAdvance;
}

const isFull = (store: Store, items: number, booked: number) => items + booked > store.capacity;

/** Returns why a store can't accept a stay, or null if it can. */
export function judgeStay(store: Store, stay: Stay): StayRefusal | null {
  const { timezone } = store.city;
  const from = wallTime(stay.checkIn, timezone);
  const to = wallTime(stay.checkOut, timezone);
  const now = wallTime(stay.now, timezone) ?? 0;

  if (store.listing !== "active") return "store_is_not_active";
  if (from === null || to === null || to <= from || from < now - LATE_CHECK_IN) {
    return "invalid_dates";
  }
  if (isTooFarAhead(store, from, now)) return "max_days_in_advance_exceeded";
  if (isTooLong(store, from, to)) return "max_days_exceeded";
  if (!isOpenAtWallTime(store, from) || !isOpenAtWallTime(store, to)) {
    return "store_is_closed_on_dates";
  }
  return isFull(store, stay.items ?? 1, stay.booked ?? 0) ? "out_of_capacity" : null;
}

/**
 * Judges a stay for a search. Unlike `judgeStay`, it accepts the same moment for both ends, with
 * which searches ask what is open then, and times that have passed.
 */
export function displayStatusFor(store: Store, stay: Stay): DisplayStatus {
  const { timezone } = store.city;
  const from = wallTime(stay.checkIn, timezone);
  const to = wallTime(stay.checkOut, timezone);
  const now = wallTime(stay.now, timezone) ?? 0;

  if (store.listing !== "active" || from === null || to === null || to < from) return "CLOSED";
  if (isFull(store, stay.items ?? 1, stay.booked ?? 0)) return "OUT_OF_CAPACITY";
  if (isTooFarAhead(store, from, now) || isTooLong(store, from, to)) return "MAX_DAYS_EXCEEDED";
  const opensAtCheckIn = isOpenAtWallTime(store, from);
  const opensAtCheckOut = isOpenAtWallTime(store, to);
  if (opensAtCheckIn && opensAtCheckOut) return "OPEN";
  if (opensAtCheckIn) return "CLOSED_AT_CHECK_OUT";
  return opensAtCheckOut ? "CLOSED_AT_CHECK_IN" : "CLOSED";
}
