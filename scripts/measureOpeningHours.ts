/*
 * Builds sandbox stores once, keeps them as JSON text, and times how long each of two judging
 * functions takes over the whole batch. Each round parses that text anew before it starts its
 * clock, so only the judging counts. Both functions work with the same check-in and check-out. The
 * first one decides the exit code, while the second only prints its figures.
 */
import { isOpenAtTime } from "@tarvik/opening-hours/openingHours";
import { isOpenNow } from "@tarvik/opening-hours/isOpenNow";
import { getOpeningInfo } from "@tarvik/opening-hours/openingInfo";
import {
  parseOpeningHours,
  parseOpeningHoursExceptions,
} from "@tarvik/opening-hours/parseOpeningHours";
import type { StoreWithHours } from "@tarvik/opening-hours/types";
import { composeDateTime, DateTime } from "@tarvik/utils/dateTime";

import { createWorld } from "../sandbox/world";

// How long a search takes to judge its stores for one pair of dates.

const STORES = 500;
/**
 * An odd count leaves a single middle value: of 21 sorted times, index 10 has ten on either side.
 */
const ROUNDS = 21;
const LIMIT_MS = 20;

const { stores } = createWorld({ seed: 1, storeCount: STORES + 100 });
const reply = JSON.stringify(
  stores.slice(0, STORES).map(({ openingHours, openingHourExceptions, city: { timezone } }) => ({
    displayStatus: "OPEN",
    openingHours,
    openingHourExceptions,
    city: { timezone },
  })),
);
const checkIn = composeDateTime(DateTime.now().plus({ days: 1 }), 10.5);
const checkOut = checkIn.plus({ days: 1, hours: 5 });

function measure(name: string, judge: (store: StoreWithHours) => void) {
  const times = Array.from({ length: ROUNDS }, () => {
    // New records each time, as after each reply: what was parsed before doesn't help.
    const received = JSON.parse(reply) as StoreWithHours[];
    const start = performance.now();
    received.forEach(judge);
    return performance.now() - start;
  });
  // Read before the sort below, which reorders the array in place and would put the fastest round
  // here.
  const [first = 0] = times;
  const median = times.sort((a, b) => a - b)[Math.floor(ROUNDS / 2)] ?? 0;
  console.log(`${name}: ${median.toFixed(1)} ms (the first time ${first.toFixed(1)} ms)`);
  return median;
}

console.log(`${JSON.parse(reply).length} stores`);
const judged = measure("open at both dates", (store) => {
  const hours = parseOpeningHours(store.openingHours);
  const exceptions = parseOpeningHoursExceptions(store.openingHourExceptions);
  isOpenAtTime(checkIn, hours, exceptions);
  isOpenAtTime(checkOut, hours, exceptions);
});
// Setting the exit code instead of exiting lets the second measurement still run.
if (judged > LIMIT_MS) {
  console.error(`This should take less than ${LIMIT_MS} ms.`);
  process.exitCode = 1;
}
measure("with status and texts", (store) => {
  getOpeningInfo(store, checkIn, checkOut, isOpenNow(store));
});
