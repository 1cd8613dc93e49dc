import { isNumber } from "./isNumber";
import { isObject } from "./isObject";

interface Coordinates {
  latitude: number;
  longitude: number;
}

export function isCoordinates(value: unknown): value is Coordinates {
  return isObject(value) && isNumber(value.latitude) && isNumber(value.longitude);
}

export function parseCoordinates(value: unknown) {
  return isCoordinates(value) ? value : null;
}
