import {
  getDateLimits,
  isDayBookable,
  settleStay,
} from "@/features/booking/availability/dateLimits";
import { isOpenAtTime } from "@tarvik/opening-hours/openingHours";
import {
  parseOpeningHours,
  parseOpeningHoursExceptions,
} from "@tarvik/opening-hours/parseOpeningHours";
import { composeDateTime, DateTime, Settings, toISO } from "@tarvik/utils/dateTime";

import { createWorld, isOpenAt, judgeStay, type Store } from "../world";

// The app and the back end judge opening hours by rules of their own. Here each
// checks the other, over every store, from devices all around the world.

const today = "2027-01-04";
const { stores } = createWorld({ seed: 7, today });
const devices = ["Pacific/Kiritimati", "America/Los_Angeles", "Asia/Kolkata", "Europe/London"];

afterAll(() => {
  Settings.defaultZone = "system";
});

const hoursOf = (store: Store) => ({
  openingHours: parseOpeningHours(store.openingHours),
  openingHoursExceptions: parseOpeningHoursExceptions(store.openingHourExceptions),
});

/** The same dice in every run. */
function dice(seed: number) {
  let state = seed;
  return (sides: number) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * sides);
  };
}

/** Runs a check for each store, each time from another device, and lists what fails. */
function failuresOf(check: (store: Store, roll: (sides: number) => number) => string[]) {
  return stores
    .flatMap((store, index) => {
      Settings.defaultZone = devices[index % devices.length] as string;
      return check(store, dice(index)).map((problem) => `${store.id} ${problem}`);
    })
    .slice(0, 10);
}

test("at any time of a year, a store is open for both or for none", () => {
  const failures = failuresOf((store, roll) => {
    const { openingHours, openingHoursExceptions } = hoursOf(store);
    const start = DateTime.fromISO(today);
    return Array.from({ length: 365 }, (_, days) =>
      composeDateTime(start.plus({ days }), roll(96) / 4),
    )
      .filter(
        (moment) =>
          isOpenAtTime(moment, openingHours, openingHoursExceptions) !==
          isOpenAt(store, toISO(moment)),
      )
      .map(toISO);
  });

  expect(failures).toEqual([]);
});

test("the first and the last half hour offered for a day lie within opening hours", () => {
  let offered = 0;
  const failures = failuresOf((store, roll) => {
    const hours = hoursOf(store);
    const start = DateTime.fromISO(today);
    const problems: string[] = [];
    for (let days = 0; days < 365; days++) {
      const date = start.plus({ days });
      // Every other time the day is the store's today.
      const now = composeDateTime(date.minus({ days: days % 2 }), roll(96) / 4);
      if (!isDayBookable({ date, now, ...hours })) continue;
      const limits = getDateLimits({
        ...hours,
        checkInDate: date,
        checkOutDate: date,
        checkInDisabled: true,
        timeLimit: [],
        now,
      });
      const [first = 0, last] = limits ?? [];
      for (const hour of [first, last || 23.5]) {
        const time = composeDateTime(date, hour);
        offered++;
        if (time <= now || !isOpenAt(store, toISO(time))) {
          problems.push(`${toISO(time)}, asked at ${toISO(now)}`);
        }
      }
    }
    return problems;
  });

  expect(failures).toEqual([]);
  expect(offered).toBeGreaterThan(stores.length * 365);
});

test("any sequence of changes ends in a stay that the back end takes", () => {
  const ofTheStore = ["max_days_exceeded", "max_days_in_advance_exceeded", "store_is_not_active"];
  const failures = failuresOf((store, roll) => {
    const hours = hoursOf(store);
    const problems: string[] = [];
    for (let story = 0; story < 20; story++) {
      const clock = DateTime.fromISO(today, { zone: "utc" }).plus({ minutes: roll(300 * 1440) });
      const now = clock.setZone(store.city.timezone);
      const anyTime = () => DateTime.fromISO(toISO(now)).plus({ minutes: roll(5 * 1440) - 1440 });
      let stay = { checkIn: anyTime(), checkOut: anyTime() };
      for (let change = roll(4); change >= 0; change--) {
        if (roll(2)) stay = { ...stay, checkIn: anyTime() };
        else stay = { ...stay, checkOut: anyTime() };
        stay = settleStay(stay, { ...hours, now, checkInDisabled: false });
      }
      const texts = { checkIn: toISO(stay.checkIn), checkOut: toISO(stay.checkOut) };
      const refusal = judgeStay(store, { ...texts, now: clock.toJSDate() });
      if (refusal && !ofTheStore.includes(refusal)) {
        problems.push(`${refusal}: ${texts.checkIn} to ${texts.checkOut}, asked at ${toISO(now)}`);
      }
    }
    return problems;
  });

  expect(failures).toEqual([]);
});
