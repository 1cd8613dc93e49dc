import { type DateTime, hoursOf } from "@tarvik/utils/dateTime";

/** Returns 9.75 for 09:45. */
export const parseTimeToNumber = hoursOf;

export const defaultFormatStartDate = (date: DateTime) =>
  date
    .toLocaleStringGlobal({ month: "numeric", day: "numeric", year: "numeric" })
    .replaceAll("/", "-");

export const defaultFormatEndDate = (_start: DateTime, end: DateTime) =>
  defaultFormatStartDate(end);
