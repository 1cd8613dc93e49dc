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
/** Someone at the counter may still book "from half an hour ago". */
const LATE_CHECK_IN = 3_600;

/** Seconds from the start of a day, both ends included; past `DAY` they run into the next one. */
type Span = { from: number; to: number };
type Special = { firstDay: number; lastDay: number; span: Span | null };
type Timetable = { weekly: Span[][]; specials: Special[] };

/** One search asks thousands of stores about the same few moments, and zones are slow to read. */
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
  // Midnight itself belongs to the next day.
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
    // 1970-01-01 was a Thursday, weekday 3 when Monday is 0.
    return weekly[(day + 3) % 7] ?? [];
  }
  if (today[0]?.span === null) return [];
  return today.flatMap((special) => special.span ?? []);
}

/**
 * Seconds since 1970 as the wall clock of a zone counts them, or null for a text that is no
 * moment. A text without an offset is what that clock shows.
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

/** A text is read on the store's own clock. */
export function isOpenAt(store: Store, moment: string | Date): boolean {
  const time = wallTime(moment, store.city.timezone);
  return time !== null && isOpenAtWallTime(store, time);
}

/** The limit counts started 24 hours. */
const countDays = (from: number, to: number) => Math.max(1, Math.ceil((to - from) / DAY));

function isTooLong(store: Store, from: number, to: number): boolean {
  return store.maxDays !== null && countDays(from, to) > store.maxDays;
}

function isTooFarAhead(store: Store, from: number, now: number): boolean {
  const daysAhead = Math.floor(from / DAY) - Math.floor(now / DAY);
  return store.maxDaysInAdvance !== null && daysAhead > store.maxDaysInAdvance;
}

const isFull = (store: Store, items: number, booked: number) => items + booked > store.capacity;

/** Why a store can't take a stay, or null when it can. */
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
 * The same question as a search asks it. Searches send one moment for both ends to learn what
 * is open then, and keep a moment that has long passed: neither is a mistake here.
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
