/*
 * Builds the list of places once, when the module loads, from the text table in each city guide.
 * Each row becomes a place that keeps a reference to its guide, and its id joins the guide's slug
 * to that of its name.
 */
import { type CityGuide, cityGuides, type PlaceKind } from "./cityGuides";
import type { Coordinates } from "./types";

export type Place = {
  id: string;
  name: string;
  nameJa: string;
  kind: PlaceKind;
  coordinates: Coordinates;
  zipCode: string;
  streets: string[];
  guide: CityGuide;
};

/**
 * NFD splits off accents so that they can be removed, but "ł" doesn't split and needs its own
 * step. "St. John's" becomes "st-johns".
 */
export const slug = (text: string) =>
  text
    .normalize("NFD")
    .replace(/\p{M}/gu, "")
    .replace(/ł/gi, "l")
    .toLowerCase()
    .replace(/['’.]/g, "")
    .replace(/[^a-z0-9]+/g, "-")
    .replace(/^-|-$/g, "");

function readPlaces(guide: CityGuide): Place[] {
  return guide.places
    .trim()
    .split("\n")
    .map((row) => {
      const [name = "", nameJa = "", kind = "", point = "", zipCode = "", streets = ""] = row
        .split("|")
        .map((cell) => cell.trim());
      const [latitude = 0, longitude = 0] = point.split(",").map(Number);
      return {
        id: `${guide.slug}-${slug(name)}`,
        name,
        nameJa,
        kind: kind as PlaceKind,
        coordinates: { latitude, longitude },
        zipCode,
        streets: streets ? streets.split("; ") : [],
        guide,
      };
    });
}

export const PLACES: Place[] = cityGuides.flatMap(readPlaces);
