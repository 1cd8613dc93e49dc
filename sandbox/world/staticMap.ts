import { project } from "./land";
import { tile } from "./mapTile";
import type { MapsQuery } from "./types";

const TILE = 256;

const numbers = (text: string | undefined, separator: string) =>
  (text ?? "").split(separator).map(Number);

/** Draws the map around `center`, out of the tiles of `zoom`. */
export function staticMap({ center, size, zoom }: MapsQuery): string {
  const [latitude = 0, longitude = 0] = numbers(center, ",");
  const [width = TILE, height = TILE] = numbers(size, "x").map((side) =>
    Math.min(side || TILE, 640),
  );
  const z = Math.min(Math.max(Math.round(Number(zoom)) || 0, 0), 18);
  const [x, y] = project(latitude || 0, longitude || 0).map((share) => share * 2 ** z * TILE) as [
    number,
    number,
  ];
  // Use whole pixels. Otherwise the edges of the tiles would be visible.
  const [left, top] = [Math.round(x - width / 2), Math.round(y - height / 2)];

  const tiles: string[] = [];
  for (let row = Math.floor(top / TILE); row * TILE < top + height; row += 1) {
    for (let column = Math.floor(left / TILE); column * TILE < left + width; column += 1) {
      const place = `x="${column * TILE - left}" y="${row * TILE - top}"`;
      // All tiles use the same ids in their SVG, so make them unique in this picture.
      const drawing = tile(z, column, row).replaceAll(
        /(id="|url\(#)land/g,
        `$1land${column}-${row}`,
      );
      tiles.push(drawing.replace("<svg ", `<svg ${place} `));
    }
  }
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" ` +
    `viewBox="0 0 ${width} ${height}">${tiles.join("")}</svg>`
  );
}
