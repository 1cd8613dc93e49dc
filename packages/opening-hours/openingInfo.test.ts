import { DateTime } from "@tarvik/utils/dateTime";

import { isOpenNow } from "./isOpenNow";
import { getOpeningInfo, willStoreOpenLater } from "./openingInfo";

/** In Tokyo, open on Mondays and Tuesdays into the night; closed for the rest of the week. */
const bar = {
  displayStatus: "OPEN",
  city: { timezone: "Asia/Tokyo" },
  openingHours: [0, 1].map((dayOfWeek) => ({
    dayOfWeek,
    openTime: "18:00:00",
    closeTime: "02:00:00",
  })),
  openingHourExceptions: [],
};
const allDay = { ...bar, openingHours: [{ ...bar.openingHours[0], closeTime: "18:00:00" }] };

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Sets the clock of the store in Tokyo; the device's is nine hours behind or more. */
const atStore = (time: string) => jest.setSystemTime(new Date(`${time}+09:00`));

// 1 March 2027 is a Monday.
test.each([
  ["2027-03-01T12:00", bar, "IS_CLOSED", "Closed", "Opens at 6:00 PM"],
  ["2027-03-01T19:00", bar, "IS_OPEN_NOW", "Open now", "Closes at 2:00 AM"],
  ["2027-03-03T01:30", bar, "IS_OPEN_NOW", "Open now", "Closes at 2:00 AM"],
  ["2027-03-03T03:00", bar, "IS_CLOSED", "Closed", "Opens Monday"],
  ["2027-03-07T12:00", bar, "IS_CLOSED", "Closed", "Opens tomorrow"],
  ["2027-03-01T09:00", allDay, "IS_OPEN_NOW", "Open now", "Open 24 hours"],
  [
    "2027-03-01T19:00",
    { ...bar, displayStatus: "OUT_OF_CAPACITY" },
    "OUT_OF_CAPACITY",
    "Fully booked",
    "Closes at 2:00 AM",
  ],
  ["2027-03-01T19:00", { ...bar, openingHours: [] }, "IS_CLOSED", "Closed", null],
])("at %s: %#", (time, store, status, text, extra) => {
  atStore(time);
  const info = getOpeningInfo(store, undefined, undefined, isOpenNow(store));

  expect({ ...info, extra: info.extra?.replace(/\s/gu, " ") ?? null }).toMatchObject({
    status,
    text,
    extra,
  });
});

test.each([
  ["both days around the clock", allDay, "2027-03-01", "2027-03-08", "OPEN_24"],
  ["one day around the clock", allDay, "2027-03-01", "2027-03-02", "IS_OPEN"],
  ["two closed days", bar, "2027-03-04", "2027-03-05", "IS_CLOSED"],
  [
    "closed at pick-up",
    { ...bar, displayStatus: "CLOSED_AT_CHECK_OUT" },
    "2027-03-01",
    "2027-03-04",
    "IS_CLOSED_AT_CHECK_OUT",
  ],
  [
    "an answer nobody knows",
    { ...bar, displayStatus: "MOVED" },
    "2027-03-01",
    "2027-03-02",
    undefined,
  ],
])("with chosen dates: %s", (_, store, checkIn, checkOut, status) => {
  const dates = [checkIn, checkOut].map((date) => DateTime.fromISO(date));
  expect(getOpeningInfo(store, dates[0], dates[1], true).status).toBe(status);
});

test("a store opens later until its opening time", () => {
  atStore("2027-03-01T17:59");
  expect(willStoreOpenLater(bar)).toBe(true);
  atStore("2027-03-01T18:00");
  expect(willStoreOpenLater(bar)).toBe(false);
});
