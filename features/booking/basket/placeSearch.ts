import type { EventProperties } from "@tarvik/analytics/types";
import { createZustandStore } from "@tarvik/storage/createZustandStore";

/** What kind of place a search stands for. */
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

export interface FirstSearch {
  /** The place that the route names. */
  query?: string;
  analyticsData?: EventProperties;
  shouldAskForGeolocationPermissions: boolean;
}

interface SearchedPlace {
  query: string;
  /** Empty where none is known. */
  city: string;
  coordinates: { latitude: number; longitude: number };
  scope: GeocodingScope;
  /** Nothing was searched yet. */
  isInitial: boolean;
  /** The place shown when nothing better is known. */
  isDefault: boolean;
  /** Absent until the place search is ready; further calls join the one under way. */
  initLocationSearch: ((request: FirstSearch) => Promise<void>) | undefined;
  /** Looks for the stores around a point, such as another store. */
  searchAround: ((point: { latitude: number; longitude: number }) => void) | undefined;
}

/** The place search as far as booking goes: search stands above booking and fills this. */
export const useSearchedPlace = createZustandStore<SearchedPlace>({
  name: "useSearchedPlace",
  initializer: () => ({
    query: "",
    city: "",
    coordinates: { latitude: 0, longitude: 0 },
    scope: GeocodingScope.Other,
    isInitial: true,
    isDefault: false,
    initLocationSearch: undefined,
    searchAround: undefined,
  }),
});
