import type { Coordinates, Corners, MapRegion } from "./camera";

/** In degrees: a step that shows hardly anything new. */
const STEP = 0.002;
/** In degrees: closer up, nobody knows the streets again. */
const SMALLEST_REACH = 0.003;
const TILE = 256;
// A limit is inclusive, whatever the last digit of a difference says.
const TINY = 1e-9;

const isNear = (a: number, b: number, limit: number) => Math.abs(a - b) <= limit + TINY;
const isSameSpan = (a: number, b: number) => isNear(a, b, Math.max(a, b) / 10);

export function isViewingTheSameRegion(current: MapRegion, reference: MapRegion) {
  return (
    isNear(current.latitude, reference.latitude, STEP) &&
    isNear(current.longitude, reference.longitude, STEP) &&
    isSameSpan(current.longitudeDelta, reference.longitudeDelta) &&
    isSameSpan(current.latitudeDelta, reference.latitudeDelta)
  );
}

export const isViewingTheSameArea = (first: number[], second: number[]) =>
  first.every((value, index) => isNear(value, second[index] ?? Infinity, STEP));

/** The zoom at which a map of that width, in points, spans so many degrees. */
export const zoomOf = ({ longitudeDelta }: MapRegion, width: number) =>
  Math.log2((360 * width) / (TILE * longitudeDelta));

/** The area's north-east and south-west corners. */
export function toCorners(region: MapRegion): Corners {
  const [tall, wide] = [region.latitudeDelta / 2, region.longitudeDelta / 2];
  const { latitude, longitude } = region;
  return [
    { latitude: latitude + tall, longitude: longitude + wide },
    { latitude: latitude - tall, longitude: longitude - wide },
  ];
}

/** What lies over a map's upper and lower part, and how high the map is, in points. */
export interface MapCover {
  top: number;
  bottom: number;
  height: number;
}

/** What of an area can be seen. */
export function uncoveredPart([a, b]: Corners, { top, bottom, height }: MapCover): Corners {
  const [north, south] = a.latitude > b.latitude ? [a, b] : [b, a];
  const point = (north.latitude - south.latitude) / height;
  return [
    { ...north, latitude: north.latitude - point * top },
    { ...south, latitude: south.latitude + point * bottom },
  ];
}

export const coordinateToLatLng = ({ latitude, longitude }: Coordinates) => ({
  lat: latitude,
  lng: longitude,
});

const isBetween = (value: number, a: number, b: number) =>
  value >= Math.min(a, b) && value <= Math.max(a, b);

const isWithin = ({ latitude, longitude }: Coordinates, [a, b]: Corners) =>
  isBetween(latitude, a.latitude, b.latitude) && isBetween(longitude, a.longitude, b.longitude);

export interface MarkerInReach {
  /** In metres from the middle. */
  distance?: number | null;
  coordinates?: { latitude?: number | null; longitude?: number | null } | null;
}

function toPlace({ distance, coordinates }: MarkerInReach) {
  const { latitude, longitude } = coordinates ?? {};
  if (typeof distance !== "number") return [];
  if (typeof latitude !== "number" || typeof longitude !== "number") return [];
  return [{ distance, latitude, longitude }];
}

/** The area around the middle that holds the three closest markers; nothing while one is in view. */
export function frameOfClosest(
  middle: Coordinates,
  markers: readonly MarkerInReach[],
  bounds: Corners | undefined,
): Corners | undefined {
  const [a, b] = bounds ?? [];
  // A map without a size yet has both corners in one place.
  if (!bounds || (a?.latitude === b?.latitude && a?.longitude === b?.longitude)) return undefined;
  const closest = markers
    .flatMap(toPlace)
    .sort((one, other) => one.distance - other.distance)
    .slice(0, 3);
  if (closest.length === 0 || closest.some((place) => isWithin(place, bounds))) return undefined;
  const reach = (axis: "latitude" | "longitude") =>
    Math.max(SMALLEST_REACH, ...closest.map((place) => Math.abs(place[axis] - middle[axis])));
  const [tall, wide] = [reach("latitude"), reach("longitude")];
  return [
    { latitude: middle.latitude - tall, longitude: middle.longitude + wide },
    { latitude: middle.latitude + tall, longitude: middle.longitude - wide },
  ];
}
