/*
 * Keeps named opening weeks as compact text and expands the requested one into opening hours, one
 * entry for each time window. A day's position in the text becomes its number, so Monday is 0 and
 * Sunday is 6.
 */
import type { OpeningHour } from "./types";

/**
 * From Monday to Sunday. A day is "-" if it is closed, or has hours such as
 * "09:00-13:00+15:00-19:30".
 */
const weeks = {
  allDay: "00:00-00:00 ".repeat(7),
  shop: "09:00-19:00 09:00-19:00 09:00-19:00 09:00-19:00 09:00-20:00 09:00-20:00 10:00-18:00",
  long: "08:00-21:00 ".repeat(7),
  cafe: "07:00-19:00 07:00-19:00 07:00-19:00 07:00-19:00 07:00-19:00 08:00-19:00 08:30-18:00",
  untilMidnight: "06:30-00:00 ".repeat(7),
  quarterPast: "09:15-18:45 09:15-18:45 09:15-18:45 09:15-18:45 09:15-18:45 10:00-17:15 -",
  siesta:
    "09:30-13:30+16:00-20:00 09:30-13:30+16:00-20:00 09:30-13:30+16:00-20:00 09:30-13:30+16:00-20:00 09:30-13:30+16:00-20:00 10:00-14:00 -",
  office: "09:00-18:00 09:00-18:00 09:00-18:00 09:00-18:00 09:00-17:00 - -",
  evening: "- 17:00-01:00 17:00-01:00 17:00-01:00 17:00-03:00 16:00-03:00 16:00-00:00",
  nightly: "20:00-02:00 ".repeat(7),
  restaurant: "- 11:30-23:00 11:30-23:00 11:30-23:00 11:30-23:30 11:30-23:30 12:00-22:00",
  station: "05:00-01:00 ".repeat(7),
};

export type WeekName = keyof typeof weeks;

export function openingWeek(name: WeekName): OpeningHour[] {
  // Without trim, the space that repeat leaves at the end would count as an eighth day.
  return weeks[name]
    .trim()
    .split(" ")
    .flatMap((day, dayOfWeek) =>
      day === "-"
        ? []
        : day.split("+").map((window) => {
            // A day with a break gives two entries with the same dayOfWeek. Hours past midnight
            // stay with the day they start on.
            const [openTime, closeTime] = window.split("-");
            return { dayOfWeek, openTime: `${openTime}:00`, closeTime: `${closeTime}:00` };
          }),
    );
}
