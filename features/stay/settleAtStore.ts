import { settleStay } from "@/features/booking";

import { getSchedule } from "./schedule";
import type { StayDates, StayStore } from "./types";

/** The nearest stay that the store can take; without a store, one that has not passed. */
export function settleAtStore(stay: StayDates, store?: StayStore, checkInDisabled = false) {
  return settleStay(stay, { ...getSchedule(store), checkInDisabled });
}
