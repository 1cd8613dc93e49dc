import { settleStay } from "@/features/booking";

import { getSchedule } from "./schedule";
import type { StayDates, StayStore } from "./types";

/**
 * Returns the nearest stay that the store can take. Without a store, only changes a stay that has
 * passed.
 */
export function settleAtStore(stay: StayDates, store?: StayStore, checkInDisabled = false) {
  return settleStay(stay, { ...getSchedule(store), checkInDisabled });
}
