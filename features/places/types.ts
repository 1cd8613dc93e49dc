import type { Coordinates } from "@tarvik/map/camera";

export type { Coordinates };

/** What kind of place was searched for. */
export enum GeocodingScope {
  Area = "area",
  Geolocation = "geolocation",
  GeoIp = "geoIp",
  Place = "place",
  Street = "street",
  City = "city",
  Country = "country",
  Other = "other",
}

/** The north-east and the south-west corner of an area. */
export type Viewport = [northEast: Coordinates, southWest: Coordinates];

/** In metres, or "geoIp" if the position is only guessed from the device's IP address. */
export type Accuracy = number | GeocodingScope.GeoIp;

export interface PlacePrediction {
  id: string;
  title: string;
  subtitle: string;
  type?: string;
}

export interface PlaceSearchResult {
  query: string;
  scope: GeocodingScope;
  city: string;
  country: string;
  coordinates: Coordinates;
  /** The maps service's names for this kind of place, the most specific first. */
  types: string[];
  type?: string;
  zip?: string;
  address?: string;
  viewport?: Viewport;
  accuracy?: Accuracy;
}

export interface PlaceOpeningHour {
  /** 0 is Monday. */
  dayOfWeek: number;
  /** "HH:mm:ss". */
  openTime: string;
  closeTime: string;
}

export interface PlaceDetails {
  openingHours: PlaceOpeningHour[];
  zip: string;
  address: string;
  coordinates?: Coordinates;
}
