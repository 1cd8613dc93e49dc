import { settleStay } from "@/features/booking";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import type { OpeningHourWindow } from "@tarvik/opening-hours/types";
import type { DateTime } from "@tarvik/utils/dateTime";

import type { StayStore } from "./StayFields";

const alwaysOpen = Array.from({ length: 7 }, (_, dayOfWeek): OpeningHourWindow => ({
  dayOfWeek,
  openTime: "00:00:00",
  closeTime: "00:00:00",
  closed: false,
}));

/** The nearest stay that the store can take; without a store, one that has not passed. */
export function settleAtStore(stay: { checkIn: DateTime; checkOut: DateTime }, store?: StayStore) {
  const { openingHours = alwaysOpen, openingHourExceptions = [] } = store?.openingInfo ?? {};
  return settleStay(stay, {
    now: storeNow(store),
    checkInDisabled: false,
    openingHours,
    openingHoursExceptions: openingHourExceptions,
  });
}
