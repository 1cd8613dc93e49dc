import { DateTime, Settings } from "@tarvik/utils/dateTime";

import { getOfferedHours } from "./changeStay";
import { getSchedule } from "./schedule";

// The feature's index also imports screens, which would make this test slow.
jest.mock("@/features/booking", () =>
  jest.requireActual("@/features/booking/availability/dateLimits"),
);

beforeAll(() => {
  Settings.defaultZone = "Europe/Berlin";
  jest.useFakeTimers({ now: new Date("2027-03-26T10:10Z") });
});
afterAll(() => {
  jest.useRealTimers();
  Settings.defaultZone = "system";
});

test.each([
  ["an ordinary night", "2027-03-27", [1, 1.5, 2, 2.5, 3, 3.5]],
  ["the night when clocks go forward", "2027-03-28", [1, 1.5, 3, 3.5]],
  ["the night when clocks go back", "2027-10-31", [1, 1.5, 2, 2.5, 3, 3.5]],
])("in %s, only times are offered that clocks will show", (_, date, expected) => {
  for (const end of ["checkIn", "checkOut"] as const) {
    const hours = getOfferedHours(DateTime.fromISO(date), end, getSchedule());
    expect(hours.filter((hour) => hour >= 1 && hour < 4)).toEqual(expected);
  }
});
