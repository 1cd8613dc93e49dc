import { DateTime } from "@tarvik/utils/dateTime";

import { getTodaysHours } from "./todaysHours";

const on = (dayOfWeek: number, openTime: string, closeTime: string) =>
  ({ dayOfWeek, openTime, closeTime, closed: false }) as const;
const TUESDAY = 1;
const WEDNESDAY = 2;
const withNoonBreak = [
  on(WEDNESDAY, "09:00:00", "12:00:00"),
  on(WEDNESDAY, "14:00:00", "18:00:00"),
];

test.each([
  ["10:00", "in the first hours", withNoonBreak, ["9:00 AM", "12:00 PM"]],
  ["15:00", "in the second hours", withNoonBreak, ["2:00 PM", "6:00 PM"]],
  ["13:00", "between them", withNoonBreak, ["2:00 PM", "6:00 PM"]],
  ["19:00", "after the last", withNoonBreak, undefined],
  ["01:00", "in last night's", [on(TUESDAY, "18:00:00", "02:00:00")], ["12:00 AM", "2:00 AM"]],
  ["10:00", "always open", [on(WEDNESDAY, "00:00:00", "00:00:00")], "24h"],
  ["10:00", "closed", [], undefined],
] as const)("at %s, %s", (time, _, openingHours, expected) => {
  const now = DateTime.fromISO(`2027-03-03T${time}`, { zone: "Asia/Tokyo" });
  const hours = getTodaysHours({ now, openingHours, openingHourExceptions: [] });
  expect(
    typeof hours === "string" ? hours : hours?.map((text) => text.replace("\u202f", " ")),
  ).toEqual(expected);
});
