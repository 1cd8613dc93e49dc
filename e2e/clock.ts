import { DateTime } from "luxon";

const ORDINARY_MORNING = "2027-06-09T10:00";

/** What time it is in London when a journey begins, whatever the hour and the day it is run. */
const startTime = DateTime.fromISO(process.env.JOURNEY_TIME || ORDINARY_MORNING, {
  zone: "Europe/London",
});
if (!startTime.isValid) throw new Error('JOURNEY_TIME takes a time such as "2026-12-24T22:40".');

export const startDay = startTime.toFormat("yyyy-MM-dd");

/**
 * Puts the clock of the scripts around it ahead (or back), and answers how to undo that. It is
 * sent to pages as text, and so uses nothing from outside.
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

/** It is the start time again, for this process; answers how far ahead of the machine's that is. */
export function restartClock() {
  turnBack();
  const aheadMs = startTime.toMillis() - Date.now();
  turnBack = shiftClock(aheadMs);
  return aheadMs;
}
