import { DateTime } from "@tarvik/utils/dateTime";

/**
 * A moment as the clock at the store shows it. These are plain numbers, because a search checks
 * hundreds of stores at once and date arithmetic is slow.
 */
export interface WallTime {
  /** Days since 1 January 1970. */
  day: number;
  /** Since midnight. */
  seconds: number;
}

export const DAY_SECONDS = 24 * 60 * 60;

const dayByDate = new WeakMap<DateTime, number>();

export function toDay(date: DateTime) {
  let day = dayByDate.get(date);
  if (day === undefined) {
    day = Date.UTC(date.year, date.month - 1, date.day) / (DAY_SECONDS * 1000);
    dayByDate.set(date, day);
  }
  return day;
}

export function toWallTime(moment: DateTime): WallTime {
  const { hour, minute, second, millisecond } = moment;
  return { day: toDay(moment), seconds: hour * 3600 + minute * 60 + second + millisecond / 1000 };
}

/** 0 is Monday; the first of January 1970 was a Thursday. */
export const weekdayOf = (day: number) => (day + 3) % 7;

const secondsByTime = new Map<string, number | undefined>();

/** Turns a time such as "09:30:00" into seconds. Undefined if the text is no time of day. */
export function toSeconds(time: string | null | undefined) {
  if (!time) return undefined;
  if (!secondsByTime.has(time)) {
    const [, hours, minutes, seconds = "0"] = /^(\d\d?):([0-5]\d)(?::([0-5]\d))?$/.exec(time) ?? [];
    const total = Number(hours) * 3600 + Number(minutes) * 60 + Number(seconds);
    secondsByTime.set(time, total <= DAY_SECONDS ? total : undefined);
  }
  return secondsByTime.get(time);
}

const dates = new Map<string, DateTime | undefined>();

/** Reads the calendar date as it is written, whatever the device's time zone. */
export function parseDay(text: string | null | undefined) {
  if (!text) return undefined;
  if (!dates.has(text)) {
    const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)(?!\d)/.exec(text) ?? [];
    const date = DateTime.utc(Number(year), Number(month), Number(day));
    dates.set(text, date.isValid ? date : undefined);
  }
  return dates.get(text);
}
