import { DateTime, Settings } from "@tarvik/utils/dateTime";

import {
  getDaysOpeningHours,
  getFirstOpeningHourAfter,
  getOpenHalfHours,
  getOpeningHoursOn,
  isOpenAtTime,
  isOpenOn,
  relevantOpeningHourWindow,
} from "./openingHours";
import { parseOpeningHours, parseOpeningHoursExceptions } from "./parseOpeningHours";
import { removeClosedForTheDayOpeningHourExceptions } from "./removeClosedForTheDay";
import type { DayOpeningHour, OpeningHourException } from "./types";

const weekdays = ["mon", "tue", "wed", "thu", "fri", "sat", "sun"];

/** "mon 09:00-12:00" */
const week = (...hours: string[]) =>
  parseOpeningHours(
    hours.map((hour) => {
      const [day = "", openTime, closeTime] = hour.split(/[ -]/);
      return {
        dayOfWeek: weekdays.indexOf(day),
        openTime: `${openTime}:00`,
        closeTime: `${closeTime}:00`,
      };
    }),
  );

/** "tue 14:30" in the week of Monday, 1 March 2027. */
const at = (moment: string) => {
  const [day = "", time] = moment.split(" ");
  return DateTime.fromISO(`2027-03-0${weekdays.indexOf(day) + 1}T${time ?? "12:00"}`);
};

const write = (hours: DayOpeningHour[]) =>
  hours.map((hour) => (hour.closed ? "closed" : `${hour.openTime}-${hour.closeTime}`)).join(" ");

const split = week("mon 14:00-18:00", "mon 09:00-12:00");
const night = week("sun 20:00-02:00", "tue 10:00-00:00");

test.each([
  ["the order of the clock", split, "mon", "09:00:00-12:00:00 14:00:00-18:00:00"],
  ["a day without hours", split, "tue", "closed"],
  ["a night that ends on a closed day", night, "mon", "00:00:00-02:00:00 closed"],
  ["a closing at midnight", night, "wed", "closed"],
])("the hours of a day: %s", (_, openingHours, day, hours) => {
  const date = at(day);
  expect(write(getOpeningHoursOn({ date, openingHours, openingHoursExceptions: [] }))).toBe(hours);
});

test.each([
  [split, "mon 09:00", true],
  [split, "mon 12:00", true],
  [split, "mon 12:00:01", false],
  [night, "sun 23:59", true],
  [night, "mon 02:00", true],
  [night, "mon 02:01", false],
  [night, "tue 23:59", true],
  [night, "wed 00:00", false],
  [week("mon 10:00-10:00"), "mon 03:00", true],
  [parseOpeningHours([{ dayOfWeek: 0, openTime: "soon", closeTime: null }]), "mon 12:00", false],
])("open at a moment: %#", (openingHours, moment, isOpen) => {
  expect(isOpenAtTime(at(moment), openingHours, [])).toBe(isOpen);
});

const everyDay = week(...weekdays.map((day) => `${day} 09:00-17:00`));
const holidays = [{ id: "xmas", name: "Christmas", date: "2027-12-25" }];
const christmas = (changes: OpeningHourException) =>
  parseOpeningHoursExceptions([{ startDate: "2027-12-24", endDate: "2027-12-26", ...changes }]);

test.each<[string, OpeningHourException, string, string, boolean | undefined]>([
  ["last covered minute", { closed: true }, "2027-12-26T23:59", "closed", undefined],
  ["the day after", { closed: true }, "2027-12-27T00:00", "09:00:00-17:00:00", undefined],
  ["nothing said", {}, "2027-12-24T12:00", "closed", undefined],
  [
    "special hours of a holiday",
    { closed: false, openTime: "10:00:00", closeTime: "14:00:00", holidayId: "xmas" },
    "2027-12-25T12:00",
    "10:00:00-14:00:00",
    true,
  ],
  ["a holiday of the city alone", { closed: true }, "2027-12-25T12:00", "closed", false],
])("exceptions: %s", (_, exception, date, hours, isConfirmed) => {
  const entries = getDaysOpeningHours(
    DateTime.fromISO(date),
    everyDay,
    christmas(exception),
    holidays,
  );
  expect(write(entries)).toBe(hours);
  expect(entries[0]?.holiday?.isConfirmed).toBe(isConfirmed);
});

test("an exception is a day of the store's calendar, wherever the device is", () => {
  const closed = { openingHours: everyDay, openingHoursExceptions: christmas({}) };
  const isOpen = ["Pacific/Kiritimati", "America/Los_Angeles"].map((zone) => {
    Settings.defaultZone = zone;
    return ["23", "24", "26", "27"].map((day) =>
      isOpenOn({ date: DateTime.fromISO(`2027-12-${day}`, { zone: "Asia/Tokyo" }), ...closed }),
    );
  });
  Settings.defaultZone = "system";

  expect(isOpen).toEqual([
    [true, false, false, true],
    [true, false, false, true],
  ]);
});

test("a malformed exception is reported, and the others still count", () => {
  const report = jest.spyOn(console, "error").mockImplementation(() => {});
  const parsed = parseOpeningHoursExceptions([
    { startDate: "soon", endDate: "2027-12-26" },
    { startDate: "2027-12-31", endDate: "2027-12-31" },
  ]);

  expect(parsed.map(({ startDate }) => startDate.toISODate())).toEqual(["2027-12-31"]);
  expect(report).toHaveBeenCalledTimes(1);
  report.mockRestore();
});

test.each([
  ["fri 19:00", week("mon 09:00-17:00"), "2027-03-08 09:00:00"],
  ["mon 08:00", split, "2027-03-01 09:00:00"],
  ["mon 09:00", split, "2027-03-01 14:00:00"],
  ["mon 19:00", split, undefined],
])("the next opening after %s", (moment, openingHours, expected) => {
  const next = getFirstOpeningHourAfter(at(moment), openingHours, []);
  expect(next ? `${next.date.toISODate()} ${next.hour.openTime}` : undefined).toBe(expected);
});

test.each([
  ["08:00", true, "09:00:00"],
  ["13:00", true, "14:00:00"],
  ["09:00", true, "14:00:00"],
  ["13:00", false, "09:00:00"],
  ["15:00", false, "14:00:00"],
  ["18:00", false, "09:00:00"],
])("the window for %s, check-in %s", (time, isCheckIn, openTime) => {
  const window = relevantOpeningHourWindow(at(`mon ${time}`), isCheckIn, split, []);
  expect(window?.openTime).toBe(openTime);
});

test("half hours lie within the hours", () => {
  const halfHours = (openingHours: typeof split, day: string) =>
    getOpenHalfHours(
      getOpeningHoursOn({ date: at(day), openingHours, openingHoursExceptions: [] }),
    );

  expect(halfHours(week("mon 09:45-11:15", "mon 16:10-16:20"), "mon")).toEqual([10, 10.5, 11]);
  expect(halfHours(week("mon 22:30-01:00"), "mon")).toEqual([22.5, 23, 23.5]);
  expect(halfHours(week("mon 22:30-01:00"), "tue")).toEqual([0, 0.5, 1]);
});

test("days that a store has closed by hand can be left out", () => {
  const [byHand, holiday] = [{ reason: "Close for the day" }, { reason: "Holiday" }];
  expect(removeClosedForTheDayOpeningHourExceptions([byHand, holiday])).toEqual([holiday]);
  expect(removeClosedForTheDayOpeningHourExceptions(null)).toEqual([]);
});
