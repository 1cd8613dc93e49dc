import {
  composeDate,
  composeDateTime,
  DateTime,
  formatHours,
  getHours,
  getWeekdays,
  isSameDay,
  isToday,
  isUses12hFormat,
  isValidFutureDate,
  parseDateTime,
  parseTime,
  prepareMonthArray,
  roundToNextHalf,
  Settings,
  toISO,
  toShortTimeFormat,
} from "./dateTime";

const at = (text: string, zone = "Europe/Berlin") => DateTime.fromISO(text, { zone });

beforeEach(() => {
  Settings.defaultZone = "Europe/Berlin";
  Settings.defaultLocale = "en-US";
  const now = at("2026-03-28T14:10").toMillis();
  Settings.now = () => now;
});
afterAll(() => {
  Settings.now = () => Date.now();
});

test.each([
  ["13:30:00", "2026-03-28T13:30:00"],
  ["00:00:00", "2026-03-28T00:00:00"],
  ["24:00:00", "2026-03-29T00:00:00"],
  ["24:30:00", undefined],
  ["noon", undefined],
  ["", undefined],
])("the time %p of a day is %s", (time, expected) => {
  const date = parseTime(time, at("2026-03-28T14:10"));
  expect(date && toISO(date)).toBe(expected);
});

test("times of day are right on a day that loses an hour", () => {
  const day = at("2026-03-29");
  expect(toISO(composeDateTime(day, 13.5))).toBe("2026-03-29T13:30:00");
  expect(toISO(composeDate(at("2026-01-01T09:15"), day))).toBe("2026-03-29T09:15:00");
  expect(getHours("13:45:00")).toBe(13.75);
});

test.each([
  ["2026-03-28T14:00", "2026-03-28T14:00:00"],
  ["2026-03-28T14:00:01", "2026-03-28T14:30:00"],
  ["2026-03-28T23:31", "2026-03-29T00:00:00"],
])("the next half hour from %s is %s", (from, expected) => {
  expect(toISO(roundToNextHalf(at(from)))).toBe(expected);
});

test("a date is on the day that its own time zone shows", () => {
  expect(isSameDay(at("2026-03-28T23:30"), at("2026-03-28T01:00", "Asia/Tokyo"))).toBe(true);
  // It is 22:10 in Tokyo.
  expect(isToday(at("2026-03-28T23:30"))).toBe(true);
  expect(isToday(at("2026-03-28T23:30"), "Asia/Tokyo")).toBe(false);
});

test.each([
  ["2026-03-28T1410", true],
  ["2026-03-28T1409", false],
  ["2026-02-30T1200", false],
  ["2027-01-01", false],
])("%s is a valid date to come: %s", (text, expected) => {
  expect(isValidFutureDate(text)).toBe(expected);
});

test("only a readable text gives a date", () => {
  expect(parseDateTime("2026-03-28T10:00:00Z")?.hour).toBe(11);
  expect([parseDateTime("soon"), parseDateTime(null)]).toEqual([undefined, undefined]);
});

test.each([
  [0, "2026-03-01", "2026-04-04"],
  [1, "2026-02-23", "2026-04-05"],
] as const)("March in weeks that start on day %i", (weekStartsOn, from, to) => {
  const days = prepareMonthArray(at("2026-03-01"), { fillWeeks: true, weekStartsOn });
  expect(days.length % 7).toBe(0);
  expect([days[0]?.toISODate(), days.at(-1)?.toISODate()]).toEqual([from, to]);
});

test("the week starts on the locale's first day", () => {
  const weekOf = (firstDay: 1 | 7) => {
    Settings.defaultWeekSettings = { firstDay, minimalDays: 1, weekend: [6, 7] };
    return getWeekdays(at("2026-03-28T14:10")).map((day) => day.day);
  };
  expect(weekOf(7)).toEqual([22, 23, 24, 25, 26, 27, 28]);
  expect(weekOf(1)).toEqual([23, 24, 25, 26, 27, 28, 29]);
});

test("texts change with the hour format and the locale", () => {
  const date = at("2026-03-28T00:05");
  Settings.defaultHoursSettings = { hour12: false };
  expect(toShortTimeFormat(date)).toBe("00:05");
  Settings.defaultHoursSettings = { hour12: true };
  expect(toShortTimeFormat(date)).toMatch(/^12:05\sAM$/);
  Settings.defaultLocale = "de-DE";
  expect(date.toLocaleStringGlobal({ month: "long" })).toBe("März");
  expect([isUses12hFormat("en-US"), isUses12hFormat("de-DE")]).toEqual([true, false]);
});

test("the hours of a list are the same on the day that clocks go forward", () => {
  const sunday = at("2026-03-29T10:00").toMillis();
  Settings.now = () => sunday;
  expect([1.5, 2, 2.5, 3].map((hours) => formatHours(hours).replace(/\s/gu, " "))).toEqual([
    "1:30 AM",
    "2:00 AM",
    "2:30 AM",
    "3:00 AM",
  ]);
});
