import { theme } from "@tarvik/theme/theme";

import type { MarkerLook } from "./types";

/** In points. */
const sides = { large: 42, medium: 40, small: 28 };
const hearts = { large: 21, medium: 19, small: 17 };
/** Space around a marker for its shadow, and for the heart on its corner. */
const MARGIN = 6;

export const markerSide = ({ size }: MarkerLook) => sides[size] + 2 * MARGIN;

export const PIN_SIZE = { width: 32, height: 40 };

/** Markers with a higher rank are drawn above others, and get the press where they overlap. */
export const rankOf = ({ isFocused, isPale }: MarkerLook) => (isFocused ? 4 : isPale ? 1 : 2);
export const opacityOf = ({ isFocused, isPale }: MarkerLook) => (isPale && !isFocused ? 0.5 : 1);

const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`;

// Drawn on a square of 40 by 40 points.
const suitcase = `<path d="M12.5 15.5h15a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2h-15a2 2 0 0 1-2-2v-9a2 2 0 0 1 2-2zM16 15v-2a2 2 0 0 1 2-2h4a2 2 0 0 1 2 2v2M15.5 16v12M24.5 16v12"/>`;

const heart = `<path d="M12 20.5 4 12.6a5 5 0 0 1 7.1-7.1l.9.9.9-.9a5 5 0 0 1 7.1 7.1z"/>`;

/**
 * A white disc with a shadow. The shadow is made of rings, since programs draw blurred ones
 * differently.
 */
const disc = (center: number, radius: number) =>
  [
    `<circle cx="${center}" cy="${center + 1}" r="${radius + 2}" fill-opacity=".06"/>`,
    `<circle cx="${center}" cy="${center + 1}" r="${radius + 1}" fill-opacity=".12"/>`,
    `<circle cx="${center}" cy="${center}" r="${radius}" fill="#fff"/>`,
  ].join("");

/** The round marker of a store. */
export function drawMarker(look: MarkerLook) {
  const { size, isFocused = false, isFavorite = false } = look;
  const side = sides[size];
  const full = markerSide(look);
  const primary = theme.color("primary");
  const [ground, ink] = isFocused ? [primary, "#fff"] : ["#fff", primary];
  const ring = size === "small" ? "" : `<circle cx="20" cy="20" r="17" stroke-width="3"/>`;
  const icon = `<g transform="translate(${MARGIN} ${MARGIN}) scale(${side / 40})" fill="none" stroke="${ink}" stroke-width="2.2" stroke-linejoin="round"><circle cx="20" cy="20" r="18.5" fill="${ground}" stroke="none"/>${ring}${suitcase}</g>`;
  const badge = hearts[size];
  const corner = full - badge - 2;
  const favorite = `<g transform="translate(${corner} 2)">${disc(badge / 2, badge / 2 - 1)}<g transform="translate(${badge / 2 - 6} ${badge / 2 - 6}) scale(.5)" fill="${theme.color("coral-700")}">${heart}</g></g>`;
  return svg(full, full, disc(full / 2, side / 2) + icon + (isFavorite ? favorite : ""));
}

/** The pin for the searched place. Its tip marks the spot. */
export const drawPin = () =>
  svg(
    PIN_SIZE.width,
    PIN_SIZE.height,
    `<ellipse cx="16" cy="38" rx="6" ry="2" fill-opacity=".2"/><path d="M16 38C9 29.5 3 23 3 15a13 13 0 0 1 26 0c0 8-6 14.5-13 23z" fill="${theme.color("black")}" stroke="#fff" stroke-width="1.5"/><circle cx="16" cy="15" r="5" fill="#fff"/>`,
  );
