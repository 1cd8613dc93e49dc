import { GeocodingScope, type PlaceSearchResult } from "./types";

const preciseScopes = [GeocodingScope.Place, GeocodingScope.Street, GeocodingScope.Geolocation];

export const isPreciseAddress = (scope: GeocodingScope) => preciseScopes.includes(scope);

/** In metres. */
const REQUIRED_ACCURACY = 400;

/**
 * Whether the search is about a position that may be around another corner: people can let the app
 * know only roughly where they are, within some kilometres.
 */
export const isRoughPosition = ({ accuracy }: Pick<PlaceSearchResult, "accuracy">) =>
  typeof accuracy === "number" && accuracy > REQUIRED_ACCURACY;
