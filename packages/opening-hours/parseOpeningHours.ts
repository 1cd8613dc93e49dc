import { Datadog } from "@tarvik/datadog/datadog";

import type {
  OpeningHour,
  OpeningHourException,
  OpeningHourWindow,
  ParsedOpeningHourException,
  ServerList,
} from "./types";
import { parseDay } from "./wallClock";

/** Keeps the result for each list, so that stores are parsed only once and hooks see no change. */
function oncePerList<Item, Parsed>(parse: (item: Item) => Parsed | undefined) {
  const results = new WeakMap<object, Parsed[]>();
  const none: Parsed[] = [];
  return (list: ServerList<Item>): Parsed[] => {
    if (!list) return none;
    let parsed = results.get(list);
    if (!parsed) {
      parsed = list.flatMap((item) => (item && parse(item)) ?? []);
      results.set(list, parsed);
    }
    return parsed;
  };
}

export const parseOpeningHours = oncePerList<OpeningHour, OpeningHourWindow>((hour) => ({
  openTime: hour.openTime ?? "",
  closeTime: hour.closeTime ?? "",
  dayOfWeek: hour.dayOfWeek ?? -1,
  closed: false,
}));

/**
 * Reports exceptions without usable dates, and leaves them out. The store keeps its other hours.
 */
export const parseOpeningHoursExceptions = oncePerList<
  OpeningHourException,
  ParsedOpeningHourException
>((exception) => {
  const startDate = parseDay(exception.startDate);
  const endDate = parseDay(exception.endDate);
  if (!startDate || !endDate) {
    void Datadog.addError("Opening hours exception malformed", { exception });
    return undefined;
  }
  return {
    id: exception.id ?? undefined,
    openTime: exception.openTime ?? undefined,
    closeTime: exception.closeTime ?? undefined,
    closed: exception.closed ?? true,
    startDate,
    endDate,
    reason: exception.reason ?? "",
    holidayId: exception.holidayId ?? undefined,
  };
});
