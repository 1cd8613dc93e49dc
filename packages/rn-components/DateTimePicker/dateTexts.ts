import type { DateTime } from "@tarvik/utils/dateTime";

/** Returns 9.75 for 09:45. */
export const parseTimeToNumber = ({ hour, minute }: DateTime) => hour + minute / 60;

export const defaultFormatStartDate = (date: DateTime) =>
  date
    .toLocaleStringGlobal({ month: "numeric", day: "numeric", year: "numeric" })
    .replaceAll("/", "-");

export const defaultFormatEndDate = (_start: DateTime, end: DateTime) =>
  defaultFormatStartDate(end);
