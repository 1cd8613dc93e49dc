import { GeocodingScope, type PlaceSearch, type Viewport } from "@/features/places";

import { frameOf } from "./useSearchCamera";

const coordinates = { latitude: 10, longitude: 20 };
const viewport: Viewport = [
  { latitude: 11, longitude: 22 },
  { latitude: 9, longitude: 18 },
];
const around = (degrees: number) => [
  { latitude: 10 - degrees, longitude: 20 - degrees },
  { latitude: 10 + degrees, longitude: 20 + degrees },
];

test.each([
  ["an area of the map", GeocodingScope.Area, viewport, true, viewport],
  ["a city, however large it is", GeocodingScope.City, viewport, false, around(0.03)],
  ["a guessed position", GeocodingScope.GeoIp, undefined, false, around(0.03)],
  ["a street", GeocodingScope.Street, viewport, false, around(0.003)],
  ["a place of unknown size", GeocodingScope.Other, undefined, false, around(0.003)],
  ["a country", GeocodingScope.Country, viewport, false, viewport],
])("the camera shows %s", (_, scope, area, isLimitedToViewport, corners) => {
  const searchResult = { query: "", city: "", country: "", types: [], coordinates, scope };
  const search: PlaceSearch = {
    searchResult: { ...searchResult, viewport: area },
    query: "",
    coordinates,
    isLimitedToViewport,
  };
  expect(frameOf(search)).toEqual({ corners, isExact: isLimitedToViewport });
});
