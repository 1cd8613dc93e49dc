import {
  getDateLimits,
  isDayBookable,
  settleStay,
} from "@/features/booking/availability/dateLimits";
import type { StayDates } from "@/features/booking/basket/basketDates";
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

/** Rolls the same numbers in every run. */
function dice(seed: number) {
  let state = seed;
  return (sides: number) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * sides);
  };
}

const minutesOfYear = 365 * 1440;
const roll = dice(1);

/** The days of a year, each with a time of day, as devices in different zones hold them. */
const days = Array.from({ length: 365 }, (_, day) => {
  const quarter = roll(96) / 4;
  return devices.map((zone) => {
    const date = DateTime.fromISO(today, { zone }).plus({ days: day });
    const moment = composeDateTime(date, quarter);
    return { date, moment, text: toISO(moment) };
  });
});

/** Asks about every store on every day, and lists what fails. */
function failuresOf(check: (store: Store, day: number, device: number) => string | undefined) {
  const failures: string[] = [];
  for (const day of days.keys()) {
    for (const [index, store] of stores.entries()) {
      const problem = check(store, day, index % devices.length);
      if (problem && failures.length < 10) failures.push(`${store.id} ${problem}`);
    }
  }
  return failures;
}

test("at any time of a year, both agree on whether a store is open", () => {
  const failures = failuresOf((store, day, device) => {
    const { openingHours, openingHoursExceptions } = hoursOf(store);
    const { moment, text } = days[day]![device]!;
    const isOpen = isOpenAtTime(moment, openingHours, openingHoursExceptions);
    if (isOpen === isOpenAt(store, text)) return undefined;
    // One night in spring is an hour shorter. Nobody can come at a time that doesn't exist.
    const exists = toISO(DateTime.fromISO(text, { zone: store.city.timezone })) === text;
    return exists ? text : undefined;
  });

  expect(failures).toEqual([]);
});

test("the first and the last half hour offered for a day lie within opening hours", () => {
  let offered = 0;
  const failures = failuresOf((store, day, device) => {
    const hours = hoursOf(store);
    const { date } = days[day]![device]!;
    // On every second day, `now` lies on the same day.
    const { moment: now, text: asked } = days[day - (day % 2)]![device]!;
    if (!isDayBookable({ date, now, ...hours })) return undefined;
    offered++;
    const [first = 0, last] =
      getDateLimits({
        ...hours,
        checkInDate: date,
        checkOutDate: date,
        checkInDisabled: true,
        timeLimit: [],
        now,
      }) ?? [];
    const wrong = [first, last || 23.5]
      .map((hour) => {
        const time = `${Math.floor(hour)}:${hour % 1 ? "30" : "00"}:00`;
        return `${date.toISODate()}T${time.padStart(8, "0")}`;
      })
      .find((time) => time <= asked || !isOpenAt(store, time));
    return wrong && `${wrong}, asked at ${asked}`;
  });

  expect(failures).toEqual([]);
  expect(offered).toBeGreaterThan(stores.length * 200);
});

test("any sequence of changes ends in a stay that the back end takes", () => {
  // These refusals have nothing to do with opening hours.
  const others = /max_days|out_of_capacity|store_is_not_active/;
  const problems = stores.flatMap((store, index) => {
    Settings.defaultZone = devices[index % devices.length] as string;
    const hours = hoursOf(store);
    return Array.from({ length: 5 }, () => {
      const clock = new Date(Date.parse(today) + roll(minutesOfYear) * 60_000);
      const now = DateTime.fromJSDate(clock, { zone: store.city.timezone });
      const anyTime = () => DateTime.fromISO(toISO(now)).plus({ minutes: roll(5 * 1440) - 1440 });
      let stay: StayDates = { checkIn: anyTime(), checkOut: anyTime() };
      for (let changes = roll(3); changes >= 0; changes--) {
        stay = { ...stay, [roll(2) ? "checkIn" : "checkOut"]: anyTime() };
        stay = settleStay(stay, { ...hours, now, checkInDisabled: false });
      }
      const [checkIn, checkOut] = [toISO(stay.checkIn), toISO(stay.checkOut)];
      const refusal = judgeStay(store, { checkIn, checkOut, now: clock });
      return refusal && !others.test(refusal)
        ? `${store.id} ${refusal}: ${checkIn} to ${checkOut}, asked at ${toISO(now)}`
        : "";
    });
  });

  expect(problems.filter(Boolean)).toEqual([]);
});
