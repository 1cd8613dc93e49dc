import { landIn, type Point, project } from "./land";
import { labelsIn } from "./mapLabels";
import { PARKS, RIVERS } from "./terrain";
import { onMap, type Town, TOWNS } from "./towns";

const TILE = 256;

const colors = {
  water: "#b5d9e8",
  land: "#f3f0e9",
  town: "#e8e3d9",
  field: "#e6edd8",
  park: "#cbe3bf",
  street: "#ffffff",
  edge: "#ddd7cb",
  highway: "#fbe7ae",
  highwayEdge: "#e3c678",
};

/** The place of a tile: its zoom, column and row, and which part of the map's width it covers. */
type Frame = { z: number; x: number; y: number; size: number; towns: Town[] };

const round = (value: number) => Math.round(value * 10) / 10;

const inPixels = ({ x, y, size }: Frame, point: Point) =>
  [round((point[0] / size - x) * TILE), round((point[1] / size - y) * TILE)] as const;

const polygon = (frame: Frame, points: Point[]) =>
  `M${points.map((point) => inPixels(frame, point).join(" ")).join("L")}Z`;

/** Returns a number from 0 to 1, which is always the same for a crossing, on every tile. */
function luck(column: number, row: number, salt: number): number {
  let value = Math.imul(column, 0x27d4eb2d) ^ Math.imul(row, 0x165667b1) ^ (salt * 977);
  value = Math.imul(value ^ (value >>> 15), 0x85ebca6b);
  value = Math.imul(value ^ (value >>> 13), 0xc2b2ae35);
  return ((value ^ (value >>> 16)) >>> 0) / 4_294_967_296;
}

/**
 * All streets follow one grid around the world. Its lines are about a hundred metres apart, and
 * bent in waves of several lengths. Every fourth line is a street, every 16th a road, and every
 * 64th a highway. So streets meet at crossings, and continue from tile to tile.
 */
const MESH = 2 ** -18;

const rankOf = (line: number) =>
  [64, 16, 4].reduce((rank, every) => rank + (line % every === 0 ? 1 : 0), 0);
const unsteadiness = [0.5, 0.4, 0.25, 0.1];

/** How far each wave bends the grid, and how long the wave is, in distances between two lines. */
const waves = [
  [3.6, 74],
  [27, 830],
  [170, 5_300],
] as const;

/** Returns where a position on the straight grid is on the bent one. */
function bend(column: number, row: number): readonly [number, number] {
  let [x, y] = [column, row];
  for (const [height, length] of waves) {
    x += height * Math.sin((row / length) * 2 * Math.PI + length);
    y += height * Math.sin((column / length) * 2 * Math.PI + 2 * length);
  }
  return [x, y];
}

/** The opposite of `bend`. It is only roughly right, but enough to find the crossings on a tile. */
function unbend(x: number, y: number): readonly [number, number] {
  let [column, row] = [x, y];
  for (let round = 0; round < 12; round++) {
    const [bentX, bentY] = bend(column, row);
    column += (x - bentX) * 0.8;
    row += (y - bentY) * 0.8;
  }
  return [column, row];
}

function crossing(column: number, row: number): Point {
  const [x, y] = bend(
    column + (luck(column, row, 1) - 0.5) * (unsteadiness[rankOf(column)] ?? 0),
    row + (luck(column, row, 2) - 0.5) * (unsteadiness[rankOf(row)] ?? 0),
  );
  return [x * MESH, y * MESH];
}

/** Returns 1 in the middle of a city, and 0 in the country. */
function townness(towns: Town[], [x, y]: Point): number {
  return towns.reduce(
    (most, { middle, reach }) =>
      Math.max(most, 1 - Math.hypot(x - middle[0], y - middle[1]) / reach),
    0,
  );
}

function isWay(zoom: number, rank: number, town: number, chance: number): boolean {
  // On small maps, there are motorways between the cities instead of streets in the country.
  if (zoom < 12) return town > 0.12;
  if (rank === 3) return true;
  if (rank === 2) return chance < 0.55 + town * 3;
  if (rank === 1) return chance < 0.12 + town * 3.5;
  return town > 0.04 && chance < 0.5 + town;
}

type Ways = { byRank: string[]; greens: string; fields: string };

/** From which zoom on which lines of the grid are looked at: at 12, for example, every fourth. */
const steps = [
  [14, 1],
  [12, 4],
  [10, 16],
  [0, 64],
] as const;

function ways(frame: Frame): Ways {
  const { z, x, y, size, towns } = frame;
  const step = steps.find(([zoom]) => z >= zoom)?.[1] ?? 64;
  const meshes = size / MESH;
  // A tile covers at most this much of the straight grid. Roads also come in from outside.
  const reach = meshes * 0.95 + step + 2;
  const [middleColumn, middleRow] = unbend((x + 0.5) * meshes, (y + 0.5) * meshes);
  const first = (middle: number) => Math.floor((middle - reach) / step);
  const last = (middle: number) => Math.ceil((middle + reach) / step);
  const [firstColumn, lastColumn] = [first(middleColumn), last(middleColumn)];
  const [firstRow, lastRow] = [first(middleRow), last(middleRow)];
  const result: Ways = { byRank: ["", "", "", ""], greens: "", fields: "" };

  const points = new Map<number, readonly [number, number]>();
  const width = lastColumn - firstColumn + 2;
  const pixelsAt = (column: number, row: number) => {
    const key = (row - firstRow) * width + (column - firstColumn);
    let point = points.get(key);
    if (!point) points.set(key, (point = inPixels(frame, crossing(column * step, row * step))));
    return point;
  };
  const isSeen = (...corners: (readonly [number, number])[]) =>
    [0, 1].every(
      (axis) =>
        corners.some((corner) => (corner[axis] ?? 0) > -20) &&
        corners.some((corner) => (corner[axis] ?? 0) < TILE + 20),
    );

  for (let row = firstRow; row <= lastRow; row++) {
    for (let column = firstColumn; column <= lastColumn; column++) {
      const [gridX, gridY] = [column * step, row * step];
      const start = pixelsAt(column, row);
      const right = pixelsAt(column + 1, row);
      const below = pixelsAt(column, row + 1);
      const across = pixelsAt(column + 1, row + 1);
      if (!isSeen(start, right, below, across)) continue;

      const town = townness(towns, crossing(gridX, gridY));
      const rightRank = rankOf(gridY);
      if (isWay(z, rightRank, town, luck(gridX, gridY, 3))) {
        result.byRank[rightRank] += `M${start.join(" ")}L${right.join(" ")}`;
      }
      const belowRank = rankOf(gridX);
      if (isWay(z, belowRank, town, luck(gridX, gridY, 4))) {
        result.byRank[belowRank] += `M${start.join(" ")}L${below.join(" ")}`;
      }

      const block = `M${[start, right, across, below].map((corner) => corner.join(" ")).join("L")}Z`;
      if (town > 0.04) {
        if (step === 1 && luck(gridX, gridY, 5) < 0.025) result.greens += block;
      } else if (step <= 4 && luck(gridX >> 3, gridY >> 3, 6) < 0.4) {
        result.fields += block;
      }
    }
  }
  return result;
}

const line = (path: string, color: string, width: number) =>
  path &&
  `<path d="${path}" fill="none" stroke="${color}" stroke-width="${round(width)}" stroke-linecap="round" stroke-linejoin="round"/>`;

/** The widths of streets, by rank: in pixels at zoom 14, and how fast they grow with the zoom. */
const widths = [
  [2, 1],
  [3.4, 0.85],
  [5, 0.6],
  [5.5, 0.5],
] as const;

function drawWays(path: string | undefined, rank: number, zoom: number): string {
  if (!path) return "";
  const [width = 0, growth = 0] = widths[rank] ?? [];
  const pixels = Math.max(0.8, width * 2 ** ((zoom - 14) * growth));
  const isHighway = rank >= 3 && zoom >= 12;
  return (
    line(path, isHighway ? colors.highwayEdge : colors.edge, pixels + 1.2) +
    line(path, isHighway ? colors.highway : colors.street, pixels)
  );
}

/** Draws a line through the middles between its points, so that corners become curves. */
function curve(frame: Frame, points: Point[], isClosed: boolean): string {
  const pixels = points.map((point) => inPixels(frame, point));
  const middle = (index: number) => {
    const one = pixels[index % pixels.length] ?? [0, 0];
    const other = pixels[(index + 1) % pixels.length] ?? [0, 0];
    return `${round((one[0] + other[0]) / 2)} ${round((one[1] + other[1]) / 2)}`;
  };
  const bends = pixels.map((corner, index) => `Q${corner.join(" ")} ${middle(index)}`);
  return isClosed
    ? `M${middle(pixels.length - 1)}${bends.join("")}Z`
    : `M${pixels[0]?.join(" ")}${bends.slice(0, -1).join("")}L${pixels[pixels.length - 1]?.join(" ")}`;
}

/** Motorways lead from each city to the three nearest others, in a slight curve. */
const motorways = TOWNS.flatMap((town, index) =>
  TOWNS.map((other, otherIndex) => ({
    other,
    otherIndex,
    length: Math.hypot(other.middle[0] - town.middle[0], other.middle[1] - town.middle[1]),
  }))
    .filter(({ length }) => length > 0 && length < 0.015)
    .sort((one, another) => one.length - another.length)
    .slice(0, 3)
    .map(({ other, otherIndex }): Point[] => {
      const [from, to] =
        index < otherIndex ? [town.middle, other.middle] : [other.middle, town.middle];
      const sway = (luck(Math.min(index, otherIndex), Math.max(index, otherIndex), 8) - 0.5) * 0.4;
      const [dx, dy] = [to[0] - from[0], to[1] - from[1]];
      return [from, [from[0] + dx / 2 - dy * sway, from[1] + dy / 2 + dx * sway], to];
    }),
);

function drawMotorways(frame: Frame): string {
  const path = motorways
    .map((way) => way.map((point) => inPixels(frame, point).join(" ")))
    .map(([from, bend, to]) => `M${from}Q${bend} ${to}`)
    .join("");
  const width = 1 + (frame.z - 6) * 0.3;
  return line(path, colors.highwayEdge, width + 1.2) + line(path, colors.highway, width);
}

const fill = (path: string, color: string) => path && `<path d="${path}" fill="${color}"/>`;

/** On small maps, a city is an area with an uneven edge. */
function drawTown(frame: Frame, { middle, reach }: Town): string {
  const corners = Array.from({ length: 18 }, (_, index): Point => {
    const angle = (index / 18) * 2 * Math.PI;
    const length = reach * (0.45 + 0.5 * luck(Math.round(middle[0] * 1e6), index, 7));
    return [middle[0] + Math.cos(angle) * length, middle[1] + Math.sin(angle) * length];
  });
  return curve(frame, corners, true);
}

type Shape = { points: Point[]; width: number; box: [number, number, number, number] };

function shapeOf(course: { latitude: number; longitude: number }[], width: number): Shape {
  const points = course.map(({ latitude, longitude }) => project(latitude, longitude));
  const [xs, ys] = [points.map((point) => point[0]), points.map((point) => point[1])];
  return {
    points,
    width: onMap(width, course[0]?.latitude ?? 0),
    box: [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)],
  };
}

const parks = PARKS.map(({ outline }) => shapeOf(outline, 0));
const rivers = RIVERS.filter(({ isOnCoast }) => !isOnCoast).map(({ course, width }) =>
  shapeOf(course, width),
);

function touches({ x, y, size }: Frame, { box: [west, north, east, south], width }: Shape) {
  return (
    west - width < (x + 1) * size &&
    east + width > x * size &&
    north - width < (y + 1) * size &&
    south + width > y * size
  );
}

/** An SVG picture of one tile of the web map's usual grid. */
export function tile(z: number, x: number, y: number): string {
  const size = 2 ** -z;
  const isNear = ({ middle, reach }: Town) =>
    Math.abs(middle[0] - (x + 0.5) * size) < reach + size &&
    Math.abs(middle[1] - (y + 0.5) * size) < reach + size;
  const frame: Frame = { z, x, y, size, towns: TOWNS.filter(isNear) };

  const land = landIn(z, x, y)
    .map((ring) => polygon(frame, ring))
    .join("");
  let ground = "";
  if (land && z >= 6) {
    const { byRank, fields, greens } = ways(frame);
    const [lanes = "", streets = "", ...roads] = byRank.map((path, rank) =>
      drawWays(path, rank, z),
    );
    const water = rivers
      .filter((shape) => touches(frame, shape))
      .map((shape) =>
        line(
          curve(frame, shape.points, false),
          colors.water,
          Math.max(1, (shape.width / size) * TILE),
        ),
      );
    const green = parks
      .filter((shape) => touches(frame, shape))
      .map((shape) => curve(frame, shape.points, true));
    ground = [
      z < 12 ? fill(frame.towns.map((town) => drawTown(frame, town)).join(""), colors.town) : "",
      z < 12 ? drawMotorways(frame) : "",
      fill(fields, colors.field),
      fill(greens, colors.park),
      lanes,
      streets,
      // Draw roads over rivers, so that there are bridges, and parks over roads.
      ...water,
      ...roads,
      fill(green.join(""), colors.park),
    ].join("");
  }
  const square = `width="${TILE}" height="${TILE}"`;
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" ${square} viewBox="0 0 ${TILE} ${TILE}">` +
    `<rect ${square} fill="${colors.water}"/>` +
    `<clipPath id="land"><path d="${land}" clip-rule="evenodd"/></clipPath>` +
    `<g clip-path="url(#land)"><rect ${square} fill="${colors.land}"/>${ground}</g>` +
    `${labelsIn(z, x, y)}</svg>`
  );
}
