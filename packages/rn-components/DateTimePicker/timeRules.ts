/** Times of day are decimal hours: 9.5 is 09:30. */
export interface TimeBounds {
  min: number;
  max: number;
}

export type Side = "start" | "end";

export const TIME_STEP = 0.5;
export const LAST_TIME = 23.5;

/**
 * Returns the first and the last time that a list offers. Lists only offer every half hour: if a
 * store opens at 09:15, the first time is 09:30. A maximum of 0 means that the store doesn't close
 * that day.
 */
export function settleBounds(
  { min = 0, max = LAST_TIME }: Partial<TimeBounds>,
  step = TIME_STEP,
): TimeBounds {
  const first = Math.min(Math.ceil(min / step) * step, LAST_TIME);
  if (max === 0 || max < min || max > LAST_TIME) return { min: first, max: LAST_TIME };
  return { min: first, max: Math.max(first, Math.floor(max / step) * step) };
}

export function timesWithin({ min, max }: TimeBounds, step = TIME_STEP): number[] {
  const count = Math.floor((max - min) / step) + 1;
  return Array.from({ length: count }, (_, index) => min + index * step);
}

/** The time that a list shows instead of this one: the next that it offers. */
export function settleTime(hours: number, { min, max }: TimeBounds, step = TIME_STEP) {
  return Math.min(Math.max(Math.ceil(hours / step) * step, min), max);
}

export interface ChosenTimes {
  start: number;
  end: number;
  /**
   * The time that the customer has picked last. Corrections because of opening hours don't count.
   */
  editedLast?: Side;
}

interface TimeLimits {
  sameDay: boolean;
  start: Partial<TimeBounds>;
  end: Partial<TimeBounds>;
}

/**
 * Returns what the two lists show and offer. `chosen` doesn't change, so the customer's own times
 * come back when other days allow them.
 */
export function settleTimes(chosen: ChosenTimes, limits: TimeLimits) {
  const startBounds = settleBounds(limits.start);
  let endBounds = settleBounds(limits.end);
  let start = settleTime(chosen.start, startBounds);
  let end = settleTime(chosen.end, endBounds);

  if (limits.sameDay) {
    if (start > end && chosen.editedLast === "end") start = Math.max(end, startBounds.min);
    endBounds = {
      min: Math.max(endBounds.min, start),
      max: Math.max(endBounds.max, start),
    };
    end = settleTime(end, endBounds);
  }
  return { start, end, startBounds, endBounds };
}

/**
 * Returns the chosen times after a pick in one list. For the other list, that is the time that it
 * shows.
 */
export function pickTime(
  shown: { start: number; end: number },
  side: Side,
  hours: number,
): ChosenTimes {
  return { start: shown.start, end: shown.end, [side]: hours, editedLast: side };
}
