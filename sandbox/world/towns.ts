import { cityGuides } from "./cityGuides";
import { type Point, project } from "./land";
import { WORLD_CITIES } from "./worldCities";

const EARTH_GIRTH = 40_075_017;

/** Converts metres on the ground to a part of the web map's width. */
export const onMap = (metres: number, latitude: number) =>
  metres / (EARTH_GIRTH * Math.cos((latitude * Math.PI) / 180));

/** A place where the map has many streets. */
export type Town = { name: string; middle: Point; reach: number; isGuided: boolean };

const towns = [
  ...cityGuides.map(({ name, coordinates: [latitude, longitude] }) => ({
    name,
    coordinates: { latitude, longitude },
    isGuided: true,
  })),
  ...WORLD_CITIES.map((city) => ({ ...city, isGuided: false })),
];

export const TOWNS: Town[] = towns.map(({ name, coordinates, isGuided }) => ({
  name,
  middle: project(coordinates.latitude, coordinates.longitude),
  reach: onMap(isGuided ? 17_000 : 11_000, coordinates.latitude),
  isGuided,
}));
