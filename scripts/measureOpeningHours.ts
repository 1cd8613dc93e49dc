import { getOpeningInfo, isOpenNow } from "@tarvik/opening-hours/openingInfo";
import { isOpenAtTime } from "@tarvik/opening-hours/openingHours";
import {
  parseOpeningHours,
  parseOpeningHoursExceptions,
} from "@tarvik/opening-hours/parseOpeningHours";
import { composeDateTime, DateTime } from "@tarvik/utils/dateTime";

import { createWorld } from "../sandbox/world";

// How long a search takes to judge its stores for one pair of dates.

const STORES = 500;
const LIMIT_MS = 20;

const checkIn = composeDateTime(DateTime.now().plus({ days: 1 }), 10.5);
const checkOut = checkIn.plus({ days: 1, hours: 5 });

/** Records as they come from the network: nothing is known about them yet. */
const receiveStores = (seed: number) =>
  createWorld({ seed, storeCount: STORES }).stores.slice(0, STORES);

const ways = {
  "open now and at both dates": (stores: ReturnType<typeof receiveStores>) => {
    for (const store of stores) {
      const hours = parseOpeningHours(store.openingHours);
      const exceptions = parseOpeningHoursExceptions(store.openingHourExceptions);
      isOpenNow(store);
      isOpenAtTime(checkIn, hours, exceptions);
      isOpenAtTime(checkOut, hours, exceptions);
    }
  },
  "with status and texts": (stores: ReturnType<typeof receiveStores>) => {
    for (const store of stores) getOpeningInfo(store, checkIn, checkOut, isOpenNow(store));
  },
};

for (const [name, judge] of Object.entries(ways)) {
  const times = [1, 2, 3, 4, 5].map((seed) => {
    const stores = receiveStores(seed);
    const start = performance.now();
    judge(stores);
    return performance.now() - start;
  });
  const [first = 0] = times;
  const median = times.sort((a, b) => a - b)[2] ?? 0;
  const verdict = median < LIMIT_MS ? "within" : "OVER";
  console.log(
    `${STORES} stores, ${name}: ${median.toFixed(1)} ms (first time ${first.toFixed(1)} ms), ` +
      `${verdict} the limit of ${LIMIT_MS} ms`,
  );
  if (median >= LIMIT_MS) process.exitCode = 1;
}
