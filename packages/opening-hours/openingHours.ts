import type { DateTime } from "@tarvik/utils/dateTime";

import {
  exceptionsOn,
  hoursOn,
  hoursWithNightOn,
  isWithin,
  type Schedule,
  spanOf,
} from "./dayHours";
import type {
  DatedOpeningHour,
  DayOpeningHour,
  Holiday,
  OpeningHourWindow,
  ParsedOpeningHourException,
  ServerList,
} from "./types";
import { toDay, toSeconds, toWallTime } from "./wallClock";

// All functions here use the time that a date shows, whatever its time zone. Pass dates in the
// store's time zone, or wall-clock dates such as the basket's.

type Windows = readonly OpeningHourWindow[];
type Exceptions = readonly ParsedOpeningHourException[];

export interface DateWithHours {
  date: DateTime;
  openingHours: Windows;
  openingHoursExceptions: Exceptions;
  holidays?: ServerList<Holiday>;
}

export function getWeekdayByDate(date: DateTime) {
  return date.weekday - 1;
}

export function getOpeningHourExceptionsOn(date: DateTime, exceptions: Exceptions = []) {
  return exceptionsOn(toDay(date), exceptions);
}

export function getDaysOpeningHours(
  date: DateTime,
  windows: Windows = [],
  exceptions: Exceptions = [],
  holidays: ServerList<Holiday> = [],
) {
  return hoursOn(toDay(date), { windows, exceptions, holidays });
}

/** Includes the hours after midnight that belong to the day before, even on a closed day. */
export function getOpeningHoursOn({
  date,
  openingHours,
  openingHoursExceptions,
  holidays,
}: DateWithHours) {
  return hoursWithNightOn(toDay(date), {
    windows: openingHours,
    exceptions: openingHoursExceptions,
    holidays,
  });
}

export function isWithinHours(moment: DateTime, hour: DayOpeningHour) {
  return isWithin(toWallTime(moment).seconds, hour);
}

export function isOpenAtTime(
  moment: DateTime | null | undefined,
  windows: Windows,
  exceptions: Exceptions,
) {
  if (!moment) return true;
  const { day, seconds } = toWallTime(moment);
  return hoursWithNightOn(day, { windows, exceptions }).some((hour) => isWithin(seconds, hour));
}

export function isClosed(hours: readonly DayOpeningHour[]) {
  return hours.some((hour) => hour.closed);
}

/** Hours after midnight that belong to the day before don't count. */
export function isOpenOn(day: DateWithHours) {
  return !isClosed(getOpeningHoursOn({ ...day, holidays: undefined }));
}

/** This is also true for a closed day, which has no times. To exclude that, use `isOpenAllDay`. */
export function is24Hour([first]: readonly DayOpeningHour[]) {
  return first !== undefined && first.openTime === first.closeTime;
}

export function isOpenAllDay(hours: readonly DayOpeningHour[]) {
  return Boolean(hours[0]?.openTime) && is24Hour(hours);
}

const opensAfter = (seconds: number) => (hour: DayOpeningHour) =>
  (toSeconds(hour.openTime) ?? -1) > seconds;

export function willOpenLater(moment: DateTime, hours: readonly DayOpeningHour[]) {
  return hours.some(opensAfter(toWallTime(moment).seconds));
}

const DAYS_AHEAD = 6;

function findNextOpening(moment: DateTime, schedule: Schedule) {
  if (schedule.windows.length === 0) return undefined;
  const { day, seconds } = toWallTime(moment);
  const today = hoursWithNightOn(day, schedule).find(opensAfter(seconds));
  if (today) return { days: 0, hour: today };
  for (let days = 1; days <= DAYS_AHEAD; days++) {
    const [first] = hoursOn(day + days, schedule);
    if (first && !first.closed) return { days, hour: first };
  }
  return undefined;
}

export function getFirstOpeningHourAfter(
  moment: DateTime,
  windows: Windows,
  exceptions: Exceptions,
): DatedOpeningHour | null {
  const next = findNextOpening(moment, { windows, exceptions });
  return next ? { date: moment.plus({ days: next.days }), hour: next.hour } : null;
}

export function getFirstClosingHourAfter(
  moment: DateTime,
  windows: Windows,
  exceptions: Exceptions,
): DatedOpeningHour | null {
  if (windows.length === 0) return null;
  const { day, seconds } = toWallTime(moment);
  const hour = hoursWithNightOn(day, { windows, exceptions }).find((candidate) => {
    const span = spanOf(candidate);
    return span && candidate.openTime !== candidate.closeTime && span.closes > seconds;
  });
  return hour ? { date: moment, hour } : null;
}

/** Returns the opening hours that decide about a drop-off or a pick-up at that moment. */
export function relevantOpeningHourWindow(
  moment: DateTime,
  isCheckIn: boolean,
  windows: Windows,
  exceptions: Exceptions,
  holidays: ServerList<Holiday> = [],
): DayOpeningHour | null {
  const { day, seconds } = toWallTime(moment);
  const hours = hoursOn(day, { windows, exceptions, holidays })
    .flatMap((hour) => {
      const span = spanOf(hour);
      return span ? [{ hour, ...span }] : [];
    })
    .sort((a, b) => (isCheckIn ? a.opens - b.opens : b.opens - a.opens));
  const governing = hours.find(
    ({ opens, closes }) =>
      (opens < seconds && seconds < closes) || (isCheckIn ? seconds < opens : seconds > closes),
  );
  return governing?.hour ?? getFirstOpeningHourAfter(moment, windows, exceptions)?.hour ?? null;
}

/** In decimal hours: 9.5 is 09:30. */
const halfHours = Array.from({ length: 48 }, (_, index) => index / 2);

/** The half hours of a day at which the store is open. */
export function getOpenHalfHours(hours: readonly DayOpeningHour[]) {
  const spans = hours.flatMap((hour) => spanOf(hour) ?? []);
  return halfHours.filter((hour) =>
    spans.some(({ opens, closes }) => opens <= hour * 3600 && hour * 3600 <= closes),
  );
}
