import type {
  DayHoliday,
  DayOpeningHour,
  Holiday,
  OpenDayHour,
  OpeningHourWindow,
  ParsedOpeningHourException,
  ServerList,
} from "./types";
import { DAY_SECONDS, parseDay, toDay, toSeconds, weekdayOf } from "./wallClock";

/** What the hours of a store depend on. */
export interface Schedule {
  windows: readonly OpeningHourWindow[];
  exceptions: readonly ParsedOpeningHourException[];
  holidays?: ServerList<Holiday>;
}

export function exceptionsOn(day: number, exceptions: readonly ParsedOpeningHourException[]) {
  return exceptions.filter(
    ({ startDate, endDate }) => toDay(startDate) <= day && day <= toDay(endDate),
  );
}

const marked = (holiday: Holiday | null | undefined, isConfirmed: boolean) =>
  holiday ? { ...holiday, isConfirmed } : undefined;

function holidayOn(day: number, holidays: ServerList<Holiday>): DayHoliday | undefined {
  const holiday = holidays?.find((candidate) => {
    const date = parseDay(candidate?.date);
    return date && toDay(date) === day;
  });
  return marked(holiday, false);
}

function specialHours(
  day: number,
  [first, ...others]: ParsedOpeningHourException[],
  holidays: ServerList<Holiday>,
): DayOpeningHour[] {
  if (!first) return [];
  const named = first.holidayId && holidays?.find((holiday) => holiday?.id === first.holidayId);
  const holiday = named ? marked(named, true) : undefined;
  if (first.closed) return [{ closed: true, holiday }];
  return [first, ...others].map(({ openTime = "", closeTime = "" }) => ({
    openTime,
    closeTime,
    dayOfWeek: weekdayOf(day),
    closed: false,
    holiday,
  }));
}

/** Returns the opening hours of a day. If it is closed, a single entry says so. */
export function hoursOn(day: number, { windows, exceptions, holidays }: Schedule) {
  let hours = specialHours(day, exceptionsOn(day, exceptions), holidays);
  if (hours.length === 0) {
    hours = windows
      .filter((window) => window.dayOfWeek === weekdayOf(day))
      .sort((a, b) => (a.openTime < b.openTime ? -1 : Number(a.openTime > b.openTime)));
  }
  if (hours.length === 0) hours = [{ closed: true }];
  const holiday = hours[0]?.holiday ? undefined : holidayOn(day, holidays);
  return holiday ? hours.map((hour): DayOpeningHour => ({ ...hour, holiday })) : hours;
}

function runsPastMidnight(hour: DayOpeningHour): hour is OpenDayHour {
  const closes = toSeconds(hour.closeTime);
  const opens = toSeconds(hour.openTime);
  // A store that closes at midnight isn't open on the next day.
  return closes !== undefined && opens !== undefined && closes > 0 && closes < opens;
}

/**
 * Returns the opening hours of a day. If the store is still open from the night before, those hours
 * come first.
 */
export function hoursWithNightOn(day: number, schedule: Schedule): DayOpeningHour[] {
  const hours = hoursOn(day, schedule);
  const night = hoursOn(day - 1, { ...schedule, holidays: undefined })
    .filter(runsPastMidnight)
    .pop();
  if (!night) return hours;
  const rest: OpenDayHour = {
    openTime: "00:00:00",
    closeTime: night.closeTime,
    dayOfWeek: weekdayOf(day),
    closed: false,
    holiday: hours[0]?.holiday,
  };
  return [rest, ...hours];
}

export interface Span {
  opens: number;
  /** More than 24 hours if the store closes after midnight. */
  closes: number;
}

/** Returns when a window opens and closes, in seconds. Undefined if the times can't be read. */
export function spanOf({ openTime, closeTime }: DayOpeningHour): Span | undefined {
  const opens = toSeconds(openTime);
  const closes = toSeconds(closeTime);
  if (opens === undefined || closes === undefined) return undefined;
  if (opens === closes) return { opens: 0, closes: DAY_SECONDS };
  return { opens, closes: closes < opens ? closes + DAY_SECONDS : closes };
}

export function isWithin(seconds: number, hour: DayOpeningHour) {
  const span = spanOf(hour);
  return span !== undefined && span.opens <= seconds && seconds <= span.closes;
}
