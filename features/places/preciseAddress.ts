import { GeocodingScope } from "./types";

const preciseScopes = [GeocodingScope.Place, GeocodingScope.Street, GeocodingScope.Geolocation];

export const isPreciseAddress = (scope: GeocodingScope) => preciseScopes.includes(scope);
