import {
  getOpeningHoursOn,
  isWithinHours,
  willOpenLater,
} from "@tarvik/opening-hours/openingHours";
import type {
  Holiday,
  OpeningHourWindow,
  ParsedOpeningHourException,
  ServerList,
} from "@tarvik/opening-hours/types";
import { type DateTime, parseTime, toShortTimeFormat } from "@tarvik/utils/dateTime";

interface TodaysHoursRequest {
  /** On the store's clock. */
  now: DateTime;
  openingHours: readonly OpeningHourWindow[];
  openingHourExceptions: readonly ParsedOpeningHourException[];
  holidays?: ServerList<Holiday>;
}

/** The hours that hold now, else the next of today: their two ends, or "24h" for a day without. */
export function getTodaysHours(request: TodaysHoursRequest): [string, string] | "24h" | undefined {
  const { now, openingHours, openingHourExceptions, holidays } = request;
  const hours = getOpeningHoursOn({
    date: now,
    openingHours,
    openingHoursExceptions: openingHourExceptions,
    holidays,
  });
  const hour =
    hours.find((each) => isWithinHours(now, each)) ??
    hours.find((each) => willOpenLater(now, [each]));
  const opens = parseTime(hour?.openTime, now);
  const closes = parseTime(hour?.closeTime, now);
  if (!opens || !closes) return undefined;
  const [from, to] = [toShortTimeFormat(opens), toShortTimeFormat(closes)];
  return from === to ? "24h" : [from, to];
}
