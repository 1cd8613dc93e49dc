import { DateTime, Info, Settings, type DateTimeFormatOptions } from "luxon";

export { DateTime, Info, Settings };

declare module "luxon" {
  interface DateTime {
    /**
     * Writes the date in the app's current language and hour format, even if it was made before
     * they changed.
     */
    toLocaleStringGlobal: (format?: DateTimeFormatOptions) => string;
  }
  namespace Settings {
    /** If absent, times are written as is usual in the locale. */
    let defaultHoursSettings: { hour12: boolean } | undefined;
  }
}

export const DAY_MS = 86_400_000;

/** Shown in place of a missing date. */
export const NO_DATE = "–";

DateTime.prototype.toLocaleStringGlobal = function (format = DateTime.DATE_SHORT) {
  if (!this.isValid) return NO_DATE;
  const hour12 = Settings.defaultHoursSettings?.hour12;
  // `hour12: false` would write midnight as 24:00 in some locales.
  const clock: DateTimeFormatOptions =
    hour12 === undefined ? {} : hour12 ? { hour12 } : { hourCycle: "h23" };
  return this.setLocale(Settings.defaultLocale).toLocaleString({ ...format, ...clock });
};

/** Combines the time of day of `time` with the calendar date of `date`. */
export function composeDate(time: DateTime, date: DateTime) {
  return time.set({ year: date.year, month: date.month, day: date.day });
}

/** Returns the time on that day: 13.5 hours are 13:30, and 24 hours are the next midnight. */
export function composeDateTime(date: DateTime, hours: number) {
  const minutes = Math.round(hours * 60);
  return date.startOf("day").set({ hour: Math.floor(minutes / 60), minute: minutes % 60 });
}

/** Returns the time of day: 13:30 is 13.5. */
export const hoursOf = ({ hour, minute }: DateTime) => hour + minute / 60;

/** Turns "13:30:00" into 13.5. */
export function getHours(time: string) {
  const [hours = 0, minutes = 0] = time.split(":").map(Number);
  return hours + minutes / 60;
}

/**
 * Returns the week that contains the date. It starts on the first day of the week in the app's
 * locale.
 */
export function getWeekdays(date: DateTime) {
  const firstDay = Settings.defaultWeekSettings?.firstDay ?? 1;
  const start = date.startOf("day").minus({ days: (date.weekday - firstDay + 7) % 7 });
  return Array.from({ length: 7 }, (_, days) => start.plus({ days }));
}

export function isBetween(date: DateTime, start: DateTime, end: DateTime) {
  return date >= start && date <= end;
}

export function isSameDay(a: DateTime, b: DateTime) {
  return a.hasSame(b, "day");
}

export function isToday(date: DateTime, zone?: string) {
  const local = zone ? date.setZone(zone) : date;
  return local.hasSame(DateTime.now().setZone(local.zone), "day");
}

/** Checks dates in web addresses, such as "2026-03-01T0930". */
export function isValidFutureDate(text: string) {
  const date = DateTime.fromFormat(text, "yyyy-LL-dd'T'HHmm");
  return date.isValid && date >= DateTime.now().startOf("minute");
}

export function parseDateTime(text: string | null | undefined) {
  const date = text ? DateTime.fromISO(text) : undefined;
  return date?.isValid ? date : undefined;
}

/** That day at a time such as "09:30:00"; "24:00:00" is the next midnight. */
export function parseTime(time: string | null | undefined, day: DateTime) {
  const match = time?.match(/^(\d{1,2}):([0-5]\d)(?::[0-5]\d(?:\.\d+)?)?$/);
  if (!time || !match || getHours(time) > 24) return undefined;
  return composeDateTime(day, getHours(time));
}

/** Returns the weekday (1 is Monday, 7 is Sunday) of a column, in a week that starts on Sunday. */
export function parseToStartSunday(column: number) {
  return column === 1 ? 7 : column - 1;
}

interface MonthOptions {
  /** Pads the month to whole weeks. */
  fillWeeks?: boolean;
  /** 0 is Sunday, 1 Monday. */
  weekStartsOn?: 0 | 1;
}

export function prepareMonthArray(
  firstDay: DateTime,
  { fillWeeks = true, weekStartsOn = 0 }: MonthOptions = {},
) {
  const start = firstDay.startOf("month");
  const before = fillWeeks ? (start.weekday - weekStartsOn + 7) % 7 : 0;
  const days = before + (start.daysInMonth ?? 0);
  const length = fillWeeks ? Math.ceil(days / 7) * 7 : days;
  return Array.from({ length }, (_, index) => start.plus({ days: index - before }));
}

/** Rounds up. A time on the half hour stays as it is. */
export function roundToNextHalf(date: DateTime) {
  const hour = date.startOf("hour");
  const passed = (date.toMillis() - hour.toMillis()) / 60_000;
  return hour.plus({ minutes: Math.ceil(passed / 30) * 30 });
}

/**
 * Returns the local time without its offset. Fractions of a second stay: without them, the back end
 * would take a booked time for another one.
 */
export function toISO(date: DateTime) {
  return date.toISO({ includeOffset: false, suppressMilliseconds: true }) ?? "";
}

export function toShortTimeFormat(date: DateTime) {
  return date.toLocaleStringGlobal(DateTime.TIME_SIMPLE);
}

/** Writes 9.5 hours as "9:30 AM". Any date will do on which no clocks change. */
export function formatHours(hours: number) {
  return toShortTimeFormat(DateTime.utc(2000).plus({ hours }));
}

export function isUses12hFormat(locale: string) {
  return Boolean(new Intl.DateTimeFormat(locale, { hour: "numeric" }).resolvedOptions().hour12);
}

export function hasSameTime(a: DateTime, b: DateTime) {
  return a.hour === b.hour && a.minute === b.minute;
}
