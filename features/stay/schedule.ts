import { storeNow } from "@tarvik/opening-hours/storeNow";
import type { OpeningHourWindow, ParsedOpeningHourException } from "@tarvik/opening-hours/types";
import type { DateTime } from "@tarvik/utils/dateTime";

import type { StayStore } from "./types";

/** A store's opening hours, and the time on its clock. */
export interface StoreSchedule {
  now: DateTime;
  openingHours: readonly OpeningHourWindow[];
  openingHoursExceptions: readonly ParsedOpeningHourException[];
}

const alwaysOpen = Array.from({ length: 7 }, (_, dayOfWeek): OpeningHourWindow => ({
  dayOfWeek,
  openTime: "00:00:00",
  closeTime: "00:00:00",
  closed: false,
}));

/** Without a store, or if its hours are unknown, people can choose every half hour. */
export function getSchedule(store?: StayStore): StoreSchedule {
  const { openingHours, openingHourExceptions = [] } = store?.openingInfo ?? {};
  return {
    now: storeNow(store),
    openingHours: openingHours?.length ? openingHours : alwaysOpen,
    openingHoursExceptions: openingHourExceptions,
  };
}
