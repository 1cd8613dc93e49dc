import { readFileSync } from "node:fs";

/**
 * A position on the web map, which is a square: from 0 in the west to 1 in the east, and from 0 in
 * the north to 1 in the south.
 */
export type Point = readonly [x: number, y: number];
export type Ring = Point[];

export function project(latitude: number, longitude: number): Point {
  const sine = Math.sin((Math.max(-85.05, Math.min(85.05, latitude)) * Math.PI) / 180);
  return [longitude / 360 + 0.5, 0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)];
}

type Topology = {
  arcs: [number, number][][];
  transform: { scale: [number, number]; translate: [number, number] };
  objects: { land: { geometries: { arcs: number[][][] }[] } };
};

/** Reads all coasts of the world, as rings. Filled by the even-odd rule, they show the land. */
function readWorld(): Ring[] {
  const file = require.resolve("world-atlas/land-10m.json");
  const { arcs, objects, transform } = JSON.parse(readFileSync(file, "utf8")) as Topology;
  const { scale, translate } = transform;
  const lines = arcs.map((arc) => {
    let [x, y] = [0, 0];
    return arc.map(([dx, dy]) => {
      x += dx;
      y += dy;
      return project(y * scale[1] + translate[1], x * scale[0] + translate[0]);
    });
  });
  const polygons = objects.land.geometries.flatMap((geometry) => geometry.arcs);
  return polygons.flat().map((ring) =>
    ring.flatMap((index) => {
      // A negative index means the line with the index `~index`, backwards.
      const line = lines[index < 0 ? ~index : index] ?? [];
      return (index < 0 ? [...line].reverse() : line).slice(0, -1);
    }),
  );
}

/** Keeps the part of a ring on one side of a straight line along an axis. */
function clip(ring: Ring, axis: 0 | 1, limit: number, side: 1 | -1): Ring {
  const kept: Ring = [];
  let previous = ring[ring.length - 1];
  for (const point of ring) {
    if (!previous) break;
    const isIn = (point[axis] - limit) * side >= 0;
    const wasIn = (previous[axis] - limit) * side >= 0;
    if (isIn !== wasIn) {
      const share = (limit - previous[axis]) / (point[axis] - previous[axis]);
      const across = axis === 0 ? 1 : 0;
      const crossing = previous[across] + share * (point[across] - previous[across]);
      kept.push(axis === 0 ? [limit, crossing] : [crossing, limit]);
    }
    if (isIn) kept.push(point);
    previous = point;
  }
  return kept;
}

/** From this zoom on, corners are rounded: the coasts were drawn for a smaller map. */
const ROUNDED_AT = 10;

/**
 * Rounds a ring's corners, except for those at the edge of a tile. Otherwise tiles wouldn't fit
 * together.
 */
function roundCorners(ring: Ring, isClipped: (point: Point) => boolean): Ring {
  return ring.flatMap((point, index) => {
    const before = ring[(index + ring.length - 1) % ring.length];
    const after = ring[(index + 1) % ring.length];
    if (!before || !after || isClipped(point)) return [point];
    const towards = (other: Point): Point => [
      point[0] + (other[0] - point[0]) / 4,
      point[1] + (other[1] - point[1]) / 4,
    ];
    return [towards(before), towards(after)];
  });
}

const CACHE_SIZE = 4_000;
const cache = new Map<string, Ring[]>();

/**
 * Returns the land in a map tile and a little around it. It is cut out of the land of the next
 * larger tile, and kept.
 */
export function landIn(z: number, x: number, y: number): Ring[] {
  const key = `${z}/${x}/${y}`;
  const known = cache.get(key);
  if (known) return known;

  let rings: Ring[];
  if (z === 0) {
    rings = readWorld();
  } else {
    const size = 2 ** -z;
    const margin = size / 8;
    const [west, east] = [x * size - margin, (x + 1) * size + margin];
    const [north, south] = [y * size - margin, (y + 1) * size + margin];
    rings = landIn(z - 1, x >> 1, y >> 1)
      .map((ring) => clip(clip(ring, 0, west, 1), 0, east, -1))
      .map((ring) => clip(clip(ring, 1, north, 1), 1, south, -1))
      .filter((ring) => ring.length > 2);
    if (z === ROUNDED_AT) {
      const isClipped = ([pointX, pointY]: Point) =>
        pointX === west || pointX === east || pointY === north || pointY === south;
      rings = rings
        .map((ring) => roundCorners(ring, isClipped))
        .map((ring) => roundCorners(ring, isClipped));
    }
  }
  if (cache.size > CACHE_SIZE) cache.clear();
  cache.set(key, rings);
  return rings;
}
