import { DateTime } from "luxon";

const ORDINARY_MORNING = "2027-06-09T10:00";

/** Each journey begins at this time, whenever it is run. */
const startTime = DateTime.fromISO(process.env.JOURNEY_TIME || ORDINARY_MORNING, {
  zone: "Europe/London",
});
if (!startTime.isValid) throw new Error('JOURNEY_TIME takes a time such as "2026-12-24T22:40".');

export const startDay = startTime.toFormat("yyyy-MM-dd");

/**
 * Sets the clock ahead, or back if `ms` is negative. Returns a function that undoes this. Pages get
 * the text of this function, so it can't use anything else from this file.
 */
export function shiftClock(ms: number) {
  const machine = Date;
  const now = () => machine.now() + ms;
  globalThis.Date = new Proxy(machine, {
    construct: (target, args, type) =>
      Reflect.construct(target, args.length ? args : [now()], type),
    apply: () => new machine(now()).toString(),
    get: (target, name) => (name === "now" ? now : Reflect.get(target, name)),
  });
  return () => {
    globalThis.Date = machine;
  };
}

let turnBack = () => {};

/** Sets this process's clock to the start time. Returns how far that is ahead of the real time. */
export function restartClock() {
  turnBack();
  const aheadMs = startTime.toMillis() - Date.now();
  turnBack = shiftClock(aheadMs);
  return aheadMs;
}
