import { getOpeningHoursOn, isClosed } from "@tarvik/opening-hours/openingHours";
import type { DateTime } from "@tarvik/utils/dateTime";
import { parseTime, roundToNextHalf } from "@tarvik/utils/dateTime";

import type { StoreSchedule } from "./schedule";
import type { StayDates } from "./types";

/** Nobody has to be there as the door opens, or just before it closes. */
const MARGIN = { minutes: 30 };

/** Today's longest stay that the store's hours leave; nothing where they leave none. */
export function getBestCheckInOutTime({
  now,
  openingHours,
  openingHoursExceptions,
}: StoreSchedule): StayDates | undefined {
  const hours = getOpeningHoursOn({ date: now, openingHours, openingHoursExceptions });
  if (isClosed(hours)) return undefined;
  const soon = roundToNextHalf(now);
  const starts = hours.flatMap(({ openTime, closeTime }): DateTime[] => {
    const opens = parseTime(openTime, now);
    const closes = parseTime(closeTime, now);
    if (!opens || !closes) return [];
    const earliest = roundToNextHalf(opens.plus(MARGIN));
    if (soon >= earliest && soon <= closes) return [soon];
    return earliest >= now ? [earliest] : [];
  });
  const [checkIn] = starts;
  const checkOut = parseTime(hours.at(-1)?.closeTime, now)?.minus(MARGIN);
  return checkIn && checkOut && checkIn < checkOut ? { checkIn, checkOut } : undefined;
}
