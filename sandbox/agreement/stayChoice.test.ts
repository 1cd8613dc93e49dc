import { getOfferedHours, setDay, setDays, setTime } from "@/features/stay/changeStay";
import { getSchedule } from "@/features/stay/schedule";
import { settleAtStore } from "@/features/stay/settleAtStore";
import type { StayDates, StayEnd } from "@/features/stay/types";
import {
  parseOpeningHours,
  parseOpeningHoursExceptions,
} from "@tarvik/opening-hours/parseOpeningHours";
import { DateTime, Settings, toISO } from "@tarvik/utils/dateTime";

import { createWorld, judgeStay, type Store } from "../world";
import { createDice, type Dice } from "../world/dice";

// The feature's index also imports screens, which don't run in Node.
jest.mock("@/features/booking", () =>
  jest.requireActual("@/features/booking/availability/dateLimits"),
);

// Somebody taps around in the dates selector. Whatever they do, the back end must take the stay.
// STAY_CHOICES=20000 plays more of them, STAY_CHOICE=123 prints a single one.

const { stores } = createWorld({ seed: 7, today: "2027-01-04" });
const single = Number(process.env.STAY_CHOICE ?? 0);
const count = Number(process.env.STAY_CHOICES ?? stores.length);
const devices = ["Pacific/Kiritimati", "America/Los_Angeles", "Asia/Kolkata", "Europe/London"];

afterAll(() => {
  Settings.defaultZone = "system";
  jest.restoreAllMocks();
});

const toStayStore = (store: Store) => ({
  city: store.city,
  openingInfo: {
    openingHours: parseOpeningHours(store.openingHours),
    openingHourExceptions: parseOpeningHoursExceptions(store.openingHourExceptions),
  },
});

interface Tap {
  name: string;
  stay: StayDates;
  touched: StayEnd;
  /** Checks that the end that was tapped shows what was chosen. */
  holds: (moment: DateTime) => boolean;
  movesBoth?: boolean;
}

const isOnDay = (day: DateTime) => (moment: DateTime) => moment.toISODate() === day.toISODate();

/** Taps a time, a day or the calendar at random. Returns nothing if there is nothing to tap. */
function tap(dice: Dice, stay: StayDates, store: ReturnType<typeof toStayStore>): Tap | undefined {
  const schedule = getSchedule(store);
  const end = dice.pick(["checkIn", "checkOut"] as const);
  const offers = (day: DateTime, side: StayEnd) => getOfferedHours(day, side, schedule).length > 0;

  if (dice.chance(0.5)) {
    const hours = getOfferedHours(stay[end], end, schedule);
    if (hours.length === 0) return undefined;
    const hour = dice.pick(hours);
    return {
      name: `${end} at ${hour}`,
      stay: setTime(stay, end, hour, schedule),
      touched: end,
      holds: (moment) => moment.hour + moment.minute / 60 === hour && isOnDay(stay[end])(moment),
    };
  }
  const first = schedule.now.plus({ days: dice.pick([0, 0, 1, dice.between(2, 40)]) });
  if (dice.chance(0.6)) {
    if (!offers(first, end)) return undefined;
    const changed = setDay(stay, end, first, schedule);
    return {
      name: `${end} on ${first.toISODate()}`,
      stay: changed,
      touched: end,
      holds: isOnDay(first),
    };
  }
  const last = first.plus({ days: dice.pick([0, 0, 1, dice.between(2, 20)]) });
  if (!offers(first, "checkIn") || !offers(last, "checkIn")) return undefined;
  const changed = setDays(stay, first, last, schedule);
  const name = `from ${first.toISODate()} to ${last.toISODate()}`;
  return { name, stay: changed, touched: "checkIn", holds: isOnDay(first), movesBoth: true };
}

const refusesStay = (store: Store, { checkIn, checkOut }: StayDates, now: Date) => {
  const stay = { checkIn: toISO(checkIn), checkOut: toISO(checkOut), now };
  const refusal = judgeStay(
    { ...store, listing: "active", maxDays: null, maxDaysInAdvance: null, capacity: 99 },
    stay,
  );
  return refusal && `is refused: ${refusal}`;
};

function playChoice(seed: number) {
  const dice = createDice(`choice ${seed}`);
  const record = stores[seed % stores.length]!;
  const store = toStayStore(record);
  Settings.defaultZone = devices[seed % devices.length]!;
  let now = Date.parse("2027-01-04") + dice.between(0, 300 * 1440) * 60_000;
  const clock = jest.spyOn(Date, "now").mockImplementation(() => now);

  const show = ({ checkIn, checkOut }: StayDates) => `${toISO(checkIn)} – ${toISO(checkOut)}`;
  const start = DateTime.now();
  let stay = settleAtStore({ checkIn: start, checkOut: start.plus({ hours: 3 }) }, store);
  const log = [`${record.id} from ${Settings.defaultZone.name}: ${show(stay)}`];

  const problem = () => {
    for (let taps = 0; taps < 10; taps++) {
      // People take their time, or come back much later.
      now += dice.pick([0, 0, 1, 45, 600]) * 60_000;
      const before = stay;
      const change = tap(dice, stay, store);
      if (!change) continue;
      log.push(
        `${getSchedule(store).now.toFormat("dd HH:mm")} ${change.name}: ${show(change.stay)}`,
      );
      stay = change.stay;
      const other = change.touched === "checkIn" ? "checkOut" : "checkIn";
      const { now: storeClock } = getSchedule(store);
      if (toISO(stay.checkIn) < toISO(storeClock)) return "begins in the past";
      if (stay.checkOut <= stay.checkIn) return "has no length";
      if (!change.holds(stay[change.touched])) return "lost what was touched";
      // If the other end had passed meanwhile, it had to move.
      const wasGood = toISO(settleAtStore(before, store)[other]) === toISO(before[other]);
      const mixed = { ...before, [change.touched]: stay[change.touched] };
      const hadRoom = wasGood && mixed.checkOut > mixed.checkIn;
      if (hadRoom && !change.movesBoth && toISO(stay[other]) !== toISO(before[other])) {
        return "moved the other end for nothing";
      }
      const refusal = refusesStay(record, stay, new Date(now));
      if (refusal) return refusal;
    }
    return undefined;
  };
  const found = problem();
  clock.mockRestore();
  return { log, problem: found };
}

test("any sequence of taps in the dates selector ends in a stay that the store takes", () => {
  for (let seed = single || 1; seed <= (single || count); seed++) {
    const { log, problem } = playChoice(seed);
    if (single) console.log(log.join("\n"));
    if (problem) throw new Error([`Choice ${seed} ${problem}`, ...log].join("\n"));
  }
});
