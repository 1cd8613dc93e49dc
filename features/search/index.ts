export { GeocodingScope } from "@/features/booking";
export { useIsCheckingCurrentGPSPosition } from "./location/devicePosition";
export { useLocation } from "./location/useLocation";
export { useLocationPermission } from "./location/useLocationPermission";
export { useOpenSettings } from "./location/useOpenSettings";
export { GeolocationButton } from "./places/GeolocationButton";
export { PlaceAutocomplete } from "./places/PlaceAutocomplete";
export { PlaceListGeolocationButton } from "./places/PlaceListGeolocationButton";
export {
  DEFAULT_PLACE_SEARCH,
  getPlaceSearch,
  PlaceNotFoundError,
  PlaceRecommendationType,
  useIsDefaultPlaceSearch,
  useIsInitialPlaceSearch,
  usePlaceSearch,
} from "./places/placeSearch";
export { PlaceSearchProvider } from "./places/PlaceSearchProvider";
export type { PlacePrediction, PlaceSearchResult, Viewport } from "./places/types";
export {
  MAX_SEARCH_RESULTS,
  SEARCH_BAR_MOBILE_HEIGHT,
  useSearch,
  useSearchActions,
} from "./state/searchContext";
export { SearchProvider } from "./state/SearchProvider";
export { useSearchFilters } from "./state/useSearchFilters";
