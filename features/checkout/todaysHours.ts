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
  /** In the store's time zone. */
  now: DateTime;
  openingHours: readonly OpeningHourWindow[];
  openingHourExceptions: readonly ParsedOpeningHourException[];
  holidays?: ServerList<Holiday>;
}

/**
 * The opening and closing time that apply now, or else the next ones of today. "24h" if the store
 * doesn't close today.
 */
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
