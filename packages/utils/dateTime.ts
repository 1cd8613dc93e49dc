import { DateTime, Info, Settings, type DateTimeFormatOptions } from "luxon";

export { DateTime, Info, Settings };

declare module "luxon" {
  interface DateTime {
    /** Text in the app's current locale and hour cycle, whenever the value was made. */
    toLocaleStringGlobal: (format?: DateTimeFormatOptions) => string;
  }
  namespace Settings {
    /** Absent: as is usual in the locale. */
    let defaultHoursSettings: { hour12: boolean } | undefined;
  }
}

/** What stands in the place of a date that nobody has given. */
export const NO_DATE = "–";

DateTime.prototype.toLocaleStringGlobal = function (format = DateTime.DATE_SHORT) {
  if (!this.isValid) return NO_DATE;
  const hour12 = Settings.defaultHoursSettings?.hour12;
  // `hour12: false` would write midnight as 24:00 in some locales.
  const clock: DateTimeFormatOptions =
    hour12 === undefined ? {} : hour12 ? { hour12 } : { hourCycle: "h23" };
  return this.setLocale(Settings.defaultLocale).toLocaleString({ ...format, ...clock });
};

/** The second one's calendar date at the first one's time of day. */
export function composeDate(time: DateTime, date: DateTime) {
  return time.set({ year: date.year, month: date.month, day: date.day });
}

/** 13.5 hours are 13:30; 24 hours are the next midnight. */
export function composeDateTime(date: DateTime, hours: number) {
  const minutes = Math.round(hours * 60);
  return date.startOf("day").set({ hour: Math.floor(minutes / 60), minute: minutes % 60 });
}

/** "13:30:00" gives 13.5. */
export function getHours(time: string) {
  const [hours = 0, minutes = 0] = time.split(":").map(Number);
  return hours + minutes / 60;
}

/** The seven days around a date, from the day that opens the week in the app's locale. */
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

/** For dates in addresses, such as "2026-03-01T0930". */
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

/** The weekday (1 Monday to 7 Sunday) in a column of a week that starts on Sunday. */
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

/** A time that is on the half hour already stays. */
export function roundToNextHalf(date: DateTime) {
  const passed = date.diff(date.startOf("hour")).as("minutes");
  return date.startOf("hour").plus({ minutes: Math.ceil(passed / 30) * 30 });
}

/**
 * Local time without offset. Fractions of a second stay: without them the back end would read a
 * booked time as another one.
 */
export function toISO(date: DateTime) {
  return date.toISO({ includeOffset: false, suppressMilliseconds: true }) ?? "";
}

export function toShortTimeFormat(date: DateTime) {
  return date.toLocaleStringGlobal(DateTime.TIME_SIMPLE);
}

/** "9:30 AM" for 9.5 hours: any day does, as long as no clock is changed on it. */
export function formatHours(hours: number) {
  return toShortTimeFormat(DateTime.utc(2000).plus({ hours }));
}

export function isUses12hFormat(locale: string) {
  return Boolean(new Intl.DateTimeFormat(locale, { hour: "numeric" }).resolvedOptions().hour12);
}

export function hasSameTime(a: DateTime, b: DateTime) {
  return a.hour === b.hour && a.minute === b.minute;
}
