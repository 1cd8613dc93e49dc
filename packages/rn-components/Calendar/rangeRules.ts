import type { DateTime } from "@tarvik/utils/dateTime";

export type CalendarType = "single" | "range";

/** The date that the last tap has set. Empty before the first tap. */
export type CalendarRangePhase = "tempStartDate" | "tempEndDate" | undefined;

export type CalendarSelectedState = "full" | "first" | "last" | "partial" | "unselected";

export interface CalendarSelection {
  start: DateTime;
  end: DateTime;
  phase: CalendarRangePhase;
}

/**
 * A number with which days can be compared. Comparing the dates themselves would be wrong: the
 * selected ones have a time of day, and may be in the time zone of a store.
 */
export const dayOrder = ({ year, month, day }: DateTime) => (year * 100 + month) * 100 + day;

/** Returns the selection after a tap on a day, or the same object if nothing changes. */
export function tapDay(
  selection: CalendarSelection,
  day: DateTime,
  type: CalendarType,
): CalendarSelection {
  const setStart = (): CalendarSelection => ({ ...selection, start: day, phase: "tempStartDate" });
  const setEnd = (): CalendarSelection => ({ ...selection, end: day, phase: "tempEndDate" });

  if (type === "single") return setStart();
  if (!selection.phase) return { start: day, end: day, phase: "tempStartDate" };

  const tapped = dayOrder(day);
  const start = dayOrder(selection.start);
  const end = dayOrder(selection.end);
  if (tapped === start && tapped === end) return selection;
  if (tapped > end || tapped === start) return setEnd();
  if (tapped < start || tapped === end) return setStart();
  return selection.phase === "tempStartDate" ? setEnd() : setStart();
}

export function selectedStateOf(
  { start, end }: CalendarSelection,
  day: DateTime,
  type: CalendarType,
): CalendarSelectedState {
  const at = dayOrder(day);
  const isStart = at === dayOrder(start);
  if (type === "single") return isStart ? "full" : "unselected";
  const isEnd = at === dayOrder(end);
  if (isStart && isEnd) return "full";
  if (isStart) return "first";
  if (isEnd) return "last";
  return at > dayOrder(start) && at < dayOrder(end) ? "partial" : "unselected";
}
