interface Point {
  latitude: number;
  longitude: number;
}

const EARTH_RADIUS = 6_371_000;
const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

/** The distance in a straight line. */
export function coordinatesToDistanceInMeters(from: Point, to: Point) {
  const half = (a: number, b: number) => Math.sin(toRadians(b - a) / 2) ** 2;
  const chord =
    half(from.latitude, to.latitude) +
    Math.cos(toRadians(from.latitude)) *
      Math.cos(toRadians(to.latitude)) *
      half(from.longitude, to.longitude);
  return Math.round(2 * EARTH_RADIUS * Math.asin(Math.sqrt(chord)));
}
