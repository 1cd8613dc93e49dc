/*
 * Checks that neighbouring tiles draw the same streets at their shared border, by reading the
 * lines back out of the SVG text.
 */
import { tile } from "./mapTile";

/**
 * Finds lines of a single segment only: outlines of land and blocks have more corners, so neither
 * `M` nor a quote follows their second point.
 */
const lines = (svg: string) =>
  [...svg.matchAll(/M(-?[\d.]+) (-?[\d.]+)L(-?[\d.]+) (-?[\d.]+)(?=M|")/g)].map((match) =>
    match.slice(1).map(Number),
  );

/** Returns where streets cross a vertical line, from north to south. */
const crossings = (svg: string, border: number) =>
  lines(svg)
    .filter(([x1 = 0, , x2 = 0]) => (x1 - border) * (x2 - border) < 0)
    .map(([x1 = 0, y1 = 0, x2 = 0, y2 = 0]) => y1 + ((border - x1) / (x2 - x1)) * (y2 - y1))
    .filter((y) => y > 1 && y < 255)
    .sort((one, other) => one - other);

test.each([
  ["London", 15, 16_370, 10_896],
  ["Rome", 13, 4_380, 3_043],
  ["New York", 11, 602, 769],
])("streets continue from one tile to the next in %s", (_, z, x, y) => {
  const left = crossings(tile(z, x, y), 256);
  const right = crossings(tile(z, x + 1, y), 0);

  // Keeps two empty lists from passing as equal.
  expect(left.length).toBeGreaterThan(2);
  expect(right).toHaveLength(left.length);
  left.forEach((crossing, index) => expect(right[index]).toBeCloseTo(crossing, 0));
});
