/*
 * Draws the names of towns and places on map tiles, as SVG. Both sources become one list of
 * labels, which `boxesAt` lays out for a whole zoom level in pixels of the world map, leaving out
 * those that would overlap an earlier one. `labelsIn` picks the boxes that reach into a tile and
 * shifts them there. Layouts are kept per zoom, so a later change to the labels wouldn't show on
 * zooms already laid out.
 */
import type { PlaceKind } from "./cityGuides";
import { type Point, project } from "./land";
import { PLACES } from "./places";
import { TOWNS } from "./towns";

const TILE = 256;

/**
 * Without a `dot`, the text is centred on the point; with one, it goes below.
 */
type Style = { color: string; size: number; weight: number; dot: string | null };

const styles: Record<PlaceKind | "town", Style> = {
  town: { color: "#3f4652", size: 14, weight: 600, dot: null },
  station: { color: "#2f5d9b", size: 11, weight: 600, dot: "#3f76bf" },
  bus: { color: "#2f5d9b", size: 11, weight: 500, dot: "#3f76bf" },
  airport: { color: "#5b6b8c", size: 11, weight: 600, dot: "#7889ab" },
  sight: { color: "#8a4b6b", size: 11, weight: 500, dot: "#c2789b" },
  museum: { color: "#8a4b6b", size: 11, weight: 500, dot: "#c2789b" },
  stadium: { color: "#8a4b6b", size: 11, weight: 500, dot: "#c2789b" },
  market: { color: "#96652f", size: 11, weight: 500, dot: "#d29a57" },
  square: { color: "#6b7280", size: 11, weight: 500, dot: null },
  district: { color: "#7b8290", size: 12, weight: 600, dot: null },
  park: { color: "#4d7f50", size: 11, weight: 500, dot: null },
};

type Label = { text: string; point: Point; style: Style; firstZoom: number; lastZoom: number };

/**
 * Kinds not listed start at 15. A lower number also wins space, as places are sorted by it.
 */
const firstZooms: Partial<Record<PlaceKind, number>> = {
  airport: 11,
  station: 13,
  sight: 14,
  park: 14,
};

/** More important labels come first. If two overlap, the first one is shown. */
const labels: Label[] = [
  ...TOWNS.map((town) => ({
    text: town.name,
    point: town.middle,
    style: styles.town,
    firstZoom: town.isGuided ? 4 : 6,
    lastZoom: 12,
  })),
  ...PLACES.map((place) => ({
    text: place.name,
    point: project(place.coordinates.latitude, place.coordinates.longitude),
    style: styles[place.kind],
    firstZoom: firstZooms[place.kind] ?? 15,
    lastZoom: 20,
  })).sort((one, other) => one.firstZoom - other.firstZoom),
];

type Box = { left: number; right: number; top: number; bottom: number; svg: string };

/**
 * The ampersand goes first, or the one in a new `&lt;` would be escaped again.
 */
const escape = (text: string) => text.replace(/&/g, "&amp;").replace(/</g, "&lt;");

function boxOf({ text, style }: Label, x: number, y: number): Box {
  // An estimate, as there is no font to measure: four letters at size 14 take 4 * 14 * 0.56 + 8 =
  // 39.36 pixels.
  const width = text.length * style.size * 0.56 + 8;
  const middle = style.dot ? y + 9 + style.size / 2 : y;
  return {
    left: x - width / 2,
    right: x + width / 2,
    top: style.dot ? y - 5 : y - style.size,
    bottom: middle + style.size,
    svg: "",
  };
}

const boxesByZoom = new Map<number, Box[]>();

/**
 * Places the labels for the whole world at once, because a label that crosses a border has to be on
 * both tiles.
 */
function boxesAt(zoom: number): Box[] {
  const known = boxesByZoom.get(zoom);
  if (known) return known;
  const scale = TILE * 2 ** zoom;
  const boxes: Box[] = [];
  for (const label of labels) {
    if (zoom < label.firstZoom || zoom > label.lastZoom) continue;
    const [x, y] = [Math.round(label.point[0] * scale), Math.round(label.point[1] * scale)];
    const box = boxOf(label, x, y);
    // Strict comparisons let boxes touch. Only labels already kept count, so a dropped one blocks
    // nothing.
    const isTaken = boxes.some(
      (other) =>
        box.left < other.right &&
        other.left < box.right &&
        box.top < other.bottom &&
        other.top < box.bottom,
    );
    if (!isTaken) boxes.push({ ...box, svg: draw(label, x, y) });
  }
  boxesByZoom.set(zoom, boxes);
  return boxes;
}

function draw({ text, style }: Label, x: number, y: number): string {
  const dot = style.dot
    ? `<circle cx="${x}" cy="${y}" r="4" fill="${style.dot}" stroke="#fff" stroke-width="1.5"/>`
    : "";
  // SVG puts `y` at the baseline, so it has to be lower than the middle of the text: at size 14
  // without a dot, by 4.9 pixels.
  const baseline = style.dot ? y + 8 + style.size * 0.9 : y + style.size * 0.35;
  return `${dot}<text x="${x}" y="${baseline}" fill="${style.color}" font-size="${style.size}" font-weight="${style.weight}">${escape(text)}</text>`;
}

export function labelsIn(zoom: number, column: number, row: number): string {
  const [left, top] = [column * TILE, row * TILE];
  // A box from 240 to 280 is in columns 0 and 1, and each tile shows its part.
  const shown = boxesAt(zoom).filter(
    (box) => box.right > left && box.left < left + TILE && box.bottom > top && box.top < top + TILE,
  );
  if (shown.length === 0) return "";
  return `<g transform="translate(${-left} ${-top})" font-family="Inter,Roboto,'Helvetica Neue',Arial,sans-serif" text-anchor="middle" paint-order="stroke" stroke="#fff" stroke-opacity=".85" stroke-width="3" stroke-linejoin="round">${shown.map(({ svg }) => svg).join("")}</g>`;
}
