/** Up: below the search bar. Half: the first card is whole. Down: one line shows. */
export type ListStop = "up" | "half" | "down";

/** How far the list's upper edge lies below its highest place, in points. */
export type StopOffsets = Record<ListStop, number>;

/** The line with the number of stores. */
export const LINE_HEIGHT = 52;
/** A name in two lines fits; the next card looks out under shorter ones. */
export const FIRST_CARD_HEIGHT = 348;

export function getStopOffsets(height: number, firstCardHeight: number): StopOffsets {
  const down = Math.max(0, height - LINE_HEIGHT);
  return { up: 0, half: Math.max(0, down - firstCardHeight), down };
}

/** With less to show a place in, the map would draw half a continent. */
const LEAST_MAP = 120;

/** What the camera leaves to the list. Where that leaves next to nothing, people lower it to look. */
export function getCover(offsets: StopOffsets, stop: ListStop) {
  const lowered = offsets.down + LINE_HEIGHT;
  return lowered - (offsets[stop] < LEAST_MAP ? offsets.down : offsets[stop]);
}

/** A fling in points a second goes on to the next stop. */
const FLING = 500;

/** Where a released list comes to rest. */
export function findStop(offset: number, velocity: number, offsets: StopOffsets): ListStop {
  "worklet";
  const stops: ListStop[] = ["up", "half", "down"];
  if (velocity > FLING) return stops.find((stop) => offsets[stop] > offset) ?? "down";
  if (velocity < -FLING) {
    return offsets.half < offset ? "half" : "up";
  }
  const distance = (stop: ListStop) => Math.abs(offsets[stop] - offset);
  return stops.reduce((best, stop) => (distance(stop) < distance(best) ? stop : best));
}
