import { cityGuides } from "./cityGuides";
import { type Point, project } from "./land";
import { worldCities } from "./worldCities";

const EARTH_GIRTH = 40_075_017;

/** A length on the ground as a part of the web map's width. */
export const onMap = (metres: number, latitude: number) =>
  metres / (EARTH_GIRTH * Math.cos((latitude * Math.PI) / 180));

/** Where the map draws streets densely. */
export type Town = { name: string; middle: Point; reach: number; isGuided: boolean };

const guided = cityGuides.map((guide) => ({
  name: guide.name,
  at: guide.coordinates,
  size: 17_000,
}));

const others = worldCities
  .trim()
  .split("\n")
  .map((row) => {
    const [name = "", , point = ""] = row.split(" | ");
    const [latitude = 0, longitude = 0] = point.split(",").map(Number);
    return { name, at: [latitude, longitude] as const, size: 11_000 };
  });

export const TOWNS: Town[] = [...guided, ...others].map(({ name, at, size }, index) => ({
  name,
  middle: project(at[0], at[1]),
  reach: onMap(size, at[0]),
  isGuided: index < guided.length,
}));
