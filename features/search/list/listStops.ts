/**
 * "up": the list reaches the search bar. "half": its first card is fully visible. "down": only one
 * line shows.
 */
export type ListStop = "up" | "half" | "down";

/** For each stop, how far the list's upper edge is below its highest place, in points. */
export type StopOffsets = Record<ListStop, number>;

/** The height of the line with the number of stores. */
export const LINE_HEIGHT = 52;
/**
 * The usual height of the first card, with its margin. In narrow windows, its distance needs a line
 * of its own. Changes together with the frame in public/index.html.
 */
export const getFirstCardHeight = (windowWidth: number) => (windowWidth < 360 ? 362 : 352);

export function getStopOffsets(height: number, firstCardHeight: number): StopOffsets {
  const down = Math.max(0, height - LINE_HEIGHT);
  return { up: 0, half: Math.max(0, down - firstCardHeight), down };
}

/**
 * If the list leaves less of the map than this, in points, the camera would have to zoom out to
 * half a continent to show a place there.
 */
const LEAST_MAP = 120;

/**
 * How much of the map the camera treats as covered by the list. If too little of the map is
 * visible, it counts on people to lower the list before they look at the map.
 */
export function getCover(offsets: StopOffsets, stop: ListStop) {
  const lowered = offsets.down + LINE_HEIGHT;
  return lowered - (offsets[stop] < LEAST_MAP ? offsets.down : offsets[stop]);
}

/**
 * If the list is released at this speed or faster, in points per second, it moves on to the next
 * stop.
 */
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
