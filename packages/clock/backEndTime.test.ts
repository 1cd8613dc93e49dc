import { storeNow } from "@tarvik/opening-hours/storeNow";
import { DateTime } from "@tarvik/utils/dateTime";
import { getNow } from "@tarvik/utils/useNow";

import { checkClock } from "./backEndTime";

jest.mock("@tarvik/datadog/datadog", () => ({ Datadog: { logger: { warn() {} } } }));

const TABLET = Date.parse("2027-03-02T09:00:00Z");
const MINUTE = 60_000;

const readClocks = () => [DateTime.now(), storeNow(undefined), getNow()].map(Number);

beforeEach(() => jest.useFakeTimers({ now: TABLET }));
afterEach(() => jest.useRealTimers());

test("a tablet whose clock is wrong uses the back end's time until the clock is corrected", () => {
  for (const [minutesOff, expected] of [
    [0, 0],
    [-24 * 60, -24 * 60],
    [120, 120],
    [9, 0],
  ] as const) {
    checkClock(new Date(TABLET + minutesOff * MINUTE).toUTCString());
    checkClock(undefined);
    const now = TABLET + expected * MINUTE;
    expect(readClocks()).toEqual([now, now, now]);
  }
});

test("once somebody has set the clock right, its old error is no longer added", () => {
  for (const minutesLate of [180, -24 * 60]) {
    jest.setSystemTime(TABLET - minutesLate * MINUTE);
    checkClock(new Date(TABLET).toUTCString());
    jest.advanceTimersByTime(5 * MINUTE);
    expect(readClocks()).toEqual(Array(3).fill(TABLET + 5 * MINUTE));
    jest.setSystemTime(TABLET + 6 * MINUTE);
    expect(readClocks()).toEqual(Array(3).fill(TABLET + 6 * MINUTE));
    // The next comparison finds no error.
    checkClock(new Date(TABLET + 6 * MINUTE).toUTCString());
    expect(readClocks()).toEqual(Array(3).fill(TABLET + 6 * MINUTE));
  }
});
