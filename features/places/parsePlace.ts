import {
  GOOGLE_MAP_CITY_TYPES,
  GOOGLE_MAP_COUNTRY_TYPES,
  GOOGLE_MAP_PLACE_TYPES,
  GOOGLE_MAP_POSTAL_TYPES,
  GOOGLE_MAP_STREET_TYPES,
  GOOGLE_MAP_TOWN_TYPES,
} from "./placeTypes";
import {
  type Coordinates,
  GeocodingScope,
  type PlaceOpeningHour,
  type PlaceSearchResult,
  type Viewport,
} from "./types";

interface LatLng {
  lat: number;
  lng: number;
}

export interface AddressComponent {
  long_name: string;
  types?: string[];
}

export interface GeocodeResult {
  place_id?: string;
  formatted_address: string;
  address_components?: AddressComponent[];
  geometry: { location: LatLng; viewport?: { northeast: LatLng; southwest: LatLng } };
  types?: string[];
}

export interface OpeningPeriods {
  periods?: { open: { day: number; time: string }; close?: { day: number; time: string } }[];
}

/** What the maps service answers. Which of the lists it has depends on the question. */
export interface MapsReply {
  status: string;
  predictions: {
    place_id: string;
    structured_formatting: { main_text: string; secondary_text?: string };
    types?: string[];
  }[];
  results: (GeocodeResult & { name?: string })[];
  result: { opening_hours?: OpeningPeriods; address_components?: AddressComponent[] };
}

const sharesOne = (types: string[] | undefined, names: readonly string[]) =>
  Boolean(types?.some((type) => names.includes(type)));

const scopes: [types: readonly string[], scope: GeocodingScope][] = [
  [GOOGLE_MAP_PLACE_TYPES, GeocodingScope.Place],
  [GOOGLE_MAP_STREET_TYPES, GeocodingScope.Street],
  [GOOGLE_MAP_CITY_TYPES, GeocodingScope.City],
  [GOOGLE_MAP_COUNTRY_TYPES, GeocodingScope.Country],
];

export function getGeocodingResultScope({ types }: Pick<GeocodeResult, "types">) {
  return scopes.find(([names]) => sharesOne(types, names))?.[1] ?? GeocodingScope.Other;
}

/**
 * Returns the smallest part of an address that has one of these types. The service lists the
 * smallest part first.
 */
export function getFromAddressComponent(
  { address_components }: Pick<GeocodeResult, "address_components">,
  names: readonly string[],
) {
  return address_components?.find(({ types }) => sharesOne(types, names))?.long_name ?? "";
}

export function getZip(address_components: AddressComponent[] | undefined) {
  return getFromAddressComponent({ address_components }, ["postal_code"]);
}

export function parsePlaceCoordinates({ lat, lng }: LatLng): Coordinates {
  return { latitude: lat, longitude: lng };
}

export function parseGeocodeResult(result: GeocodeResult): PlaceSearchResult {
  const { formatted_address, address_components, geometry, types = [] } = result;
  const { location, viewport } = geometry;
  return {
    query: formatted_address,
    // Prefer the town. A postal code may come before it in the list, and counts only if there is no
    // town.
    city:
      getFromAddressComponent(result, GOOGLE_MAP_TOWN_TYPES) ||
      getFromAddressComponent(result, GOOGLE_MAP_POSTAL_TYPES),
    country: getFromAddressComponent(result, GOOGLE_MAP_COUNTRY_TYPES),
    scope: getGeocodingResultScope(result),
    coordinates: parsePlaceCoordinates(location),
    zip: getZip(address_components),
    address: formatted_address.split(",", 1)[0]?.trim() ?? "",
    viewport: viewport && [
      parsePlaceCoordinates(viewport.northeast),
      parsePlaceCoordinates(viewport.southwest),
    ],
    type: types[0],
    types,
  };
}

export function convertOpeningHours(openingHours: OpeningPeriods | undefined): PlaceOpeningHour[] {
  const toTime = (time = "") => `${time.slice(0, 2) || "00"}:${time.slice(2, 4) || "00"}:00`;
  return (openingHours?.periods ?? []).map(({ open, close }) => ({
    // The service's weeks start on Sunday, the app's on Monday.
    dayOfWeek: (open.day + 6) % 7,
    openTime: toTime(open.time),
    closeTime: toTime(close?.time),
  }));
}

/** The middle of an area given by its north-east and south-west corners. */
export function getViewportCenter([northEast, southWest]: Viewport): Coordinates {
  // East of the 180° meridian longitudes start again at -180.
  const crossesDateLine = northEast.longitude < southWest.longitude;
  const east = northEast.longitude + (crossesDateLine ? 360 : 0);
  const longitude = (east + southWest.longitude) / 2;
  return {
    latitude: (northEast.latitude + southWest.latitude) / 2,
    longitude: longitude > 180 ? longitude - 360 : longitude,
  };
}

export function isInViewport({ latitude, longitude }: Coordinates, corners: Viewport) {
  const [northEast, southWest] = corners;
  const isEastOfWestEdge = longitude >= southWest.longitude;
  const isWestOfEastEdge = longitude <= northEast.longitude;
  const crossesDateLine = northEast.longitude < southWest.longitude;
  return (
    latitude >= southWest.latitude &&
    latitude <= northEast.latitude &&
    (crossesDateLine ? isEastOfWestEdge || isWestOfEastEdge : isEastOfWestEdge && isWestOfEastEdge)
  );
}
