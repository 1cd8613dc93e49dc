/*
 * Checks when a store is open, why a stay is refused and which status a search shows. One
 * generated store supplies the other fields, while `storeOpen` sets the hours and limits that the
 * rules read, so the cases don't depend on generated hours. Moments without an offset are on the
 * store's clock, but `now` is an instant that is first converted to it.
 */
import { createWorld } from "./createWorld";
import { displayStatusFor, isOpenAt, judgeStay } from "./openingRules";
import type { OpeningHourException, Stay, Store } from "./types";

/**
 * The time zone of this store matters below: a check-in at 10:00 is accepted at 10:30Z and refused
 * at 11:30Z only if its clock is within half an hour of UTC on that day.
 */
const [anyStore] = createWorld({ seed: 1, storeCount: 1, today: "2027-03-10" }).stores;

/** "mon 09:00-12:00" */
function storeOpen(hours: string[], changes: Partial<Store> = {}): Store {
  // Monday has to be 0, as in the timetable that the rules build.
  const days = ["mon", "tue", "wed", "thu", "fri", "sat", "sun"];
  return {
    ...(anyStore as Store),
    openingHours: hours.map((hour) => {
      const [day = "", window = ""] = hour.split(" ");
      const [openTime, closeTime] = window.split("-").map((time) => `${time}:00`);
      return {
        dayOfWeek: days.indexOf(day),
        openTime: openTime as string,
        closeTime: closeTime as string,
      };
    }),
    openingHourExceptions: [],
    maxDays: 3,
    maxDaysInAdvance: 30,
    capacity: 10,
    listing: "active",
    ...changes,
  };
}

/**
 * Without changes, this closes the store on 15 March, because an exception without times counts as
 * closed.
 */
function exception(changes: Partial<OpeningHourException>): OpeningHourException {
  return {
    startDate: "2027-03-15",
    endDate: "2027-03-15",
    openTime: null,
    closeTime: null,
    closed: false,
    reason: null,
    holidayId: null,
    ...changes,
  };
}

const split = storeOpen(["mon 09:15-13:00", "mon 15:00-19:30"]);
/**
 * Closes 26 hours, or 93,600 seconds, after Monday began. Tuesday at 02:00 is exactly that and
 * still open, but a second later is not.
 */
const night = storeOpen(["mon 20:00-02:00"]);
/**
 * Closing at 00:00 means that 23:59:59 is the last open second.
 */
const untilMidnight = storeOpen(["mon 08:00-00:00"]);
/**
 * Equal times stand for the whole day, not for an empty span.
 */
const allDay = storeOpen(["mon 00:00-00:00"]);
/**
 * The exception replaces only hours that begin on 15 March, so Sunday's night still runs until
 * 02:00 on Monday.
 */
const closedMonday = storeOpen(["sun 20:00-02:00", "mon 09:00-17:00"], {
  openingHourExceptions: [exception({ closed: true })],
});
const festival = storeOpen(["mon 09:00-17:00"], {
  openingHourExceptions: [exception({ openTime: "18:00:00", closeTime: "01:00:00" })],
});

// 15 March 2027 is a Monday.
test.each([
  ["before a quarter past nine", split, "2027-03-15T09:14", false],
  ["on opening", split, "2027-03-15T09:15", true],
  ["on closing", split, "2027-03-15T13:00", true],
  ["in the midday break", split, "2027-03-15T14:00", false],
  ["in the afternoon", split, "2027-03-15T15:30", true],
  ["on a day without hours", split, "2027-03-16T10:00", false],
  ["late in the evening", night, "2027-03-15T23:30", true],
  ["in the night that follows", night, "2027-03-16T02:00", true],
  ["after that night's end", night, "2027-03-16T02:00:01", false],
  ["in the night before the first evening", night, "2027-03-15T01:00", false],
  ["a minute before midnight", untilMidnight, "2027-03-15T23:59", true],
  ["at midnight, which is the next day", untilMidnight, "2027-03-16T00:00", false],
  ["the whole day", allDay, "2027-03-15T04:00", true],
  ["only that day", allDay, "2027-03-16T04:00", false],
  ["on a closed day", closedMonday, "2027-03-15T10:00", false],
  ["while last night runs into a closed day", closedMonday, "2027-03-15T01:30", true],
  ["special hours replace the usual ones", festival, "2027-03-15T10:00", false],
  ["special hours run past midnight too", festival, "2027-03-16T00:30", true],
])("open %s", (_, store, moment, isOpen) => {
  expect(isOpenAt(store, moment)).toBe(isOpen);
});

test("a time with an offset is converted to the time at the store", () => {
  const inTokyo = storeOpen(["mon 09:00-17:00"], {
    city: { ...(anyStore as Store).city, timezone: "Asia/Tokyo" },
  });

  expect(isOpenAt(inTokyo, new Date("2027-03-15T00:30Z"))).toBe(true);
  // This is 18:30 in Tokyo, after closing.
  expect(isOpenAt(inTokyo, "2027-03-15T09:30:00Z")).toBe(false);
});

const everyDay = storeOpen(
  ["mon", "tue", "wed", "thu", "fri", "sat", "sun"].map((day) => `${day} 09:00-18:00`),
);
/**
 * No places are booked unless a case says so. With 2 items and a capacity of 10, a store with 8
 * booked places still accepts this stay, but not with 9.
 */
const stay: Stay = {
  checkIn: "2027-03-15T10:00",
  checkOut: "2027-03-15T17:00",
  items: 2,
  now: new Date("2027-03-14T12:00Z"),
};

// Days that have begun count in full: exactly 72 hours are 3 days, and one more minute makes 4,
// which exceeds the limit.
test.each<[string, Store, Partial<Stay>, ReturnType<typeof judgeStay>]>([
  ["a stay within the hours", everyDay, {}, null],
  [
    "a pick-up after closing",
    everyDay,
    { checkOut: "2027-03-15T18:30" },
    "store_is_closed_on_dates",
  ],
  ["a pick-up before the drop-off", everyDay, { checkOut: "2027-03-15T09:00" }, "invalid_dates"],
  ["a stay without length", everyDay, { checkOut: "2027-03-15T10:00" }, "invalid_dates"],
  ["a text that is no date", everyDay, { checkIn: "soon" }, "invalid_dates"],
  ["yesterday", everyDay, { now: new Date("2027-03-15T11:30Z") }, "invalid_dates"],
  ["half an hour ago", everyDay, { now: new Date("2027-03-15T10:30Z") }, null],
  ["three times 24 hours", everyDay, { checkOut: "2027-03-18T10:00" }, null],
  ["a minute more", everyDay, { checkOut: "2027-03-18T10:01" }, "max_days_exceeded"],
  [
    "next season",
    everyDay,
    { checkIn: "2027-06-15T10:00", checkOut: "2027-06-15T12:00" },
    "max_days_in_advance_exceeded",
  ],
  ["the last free places", everyDay, { booked: 8 }, null],
  ["one bag too many", everyDay, { booked: 9 }, "out_of_capacity"],
  ["a paused store", { ...everyDay, listing: "paused" }, {}, "store_is_not_active"],
])("%s: %#", (_, store, changes, refusal) => {
  expect(judgeStay(store, { ...stay, ...changes })).toBe(refusal);
});

// The second case has equal ends and a check-in that has passed, both of which `judgeStay`
// refuses. The last one also ends after closing, which shows that capacity is judged before the
// hours.
test.each<[string, Partial<Stay>]>([
  ["OPEN", {}],
  ["OPEN", { checkOut: "2027-03-15T10:00", now: new Date("2027-03-15T23:00Z") }],
  ["CLOSED", { checkIn: "2027-03-15T08:00", checkOut: "2027-03-15T19:00" }],
  ["CLOSED_AT_CHECK_IN", { checkIn: "2027-03-15T08:00" }],
  ["CLOSED_AT_CHECK_OUT", { checkOut: "2027-03-15T19:00" }],
  ["MAX_DAYS_EXCEEDED", { checkOut: "2027-03-20T12:00" }],
  ["OUT_OF_CAPACITY", { booked: 9, checkOut: "2027-03-15T19:00" }],
])("a search shows %s: %#", (status, changes) => {
  expect(displayStatusFor(everyDay, { ...stay, ...changes })).toBe(status);
});
