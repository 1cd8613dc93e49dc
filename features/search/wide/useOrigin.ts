import { GeocodingScope, usePlaceSearch } from "@/features/places";
import { useTranslation } from "@tarvik/i18n/useTranslation";

/** How to name the searched place when telling distances from it. */
export function useOrigin() {
  const { t } = useTranslation();
  const { query, searchResult } = usePlaceSearch.useSearch();
  const { scope, city } = searchResult;
  const isGeo = scope === GeocodingScope.Geolocation;
  if (isGeo) return { origin: t("cmp.useNearbyStorageSpot.you"), isGeo };
  if (scope !== GeocodingScope.City) return { origin: query, isGeo };
  const origin = city
    ? t("cmp.useNearbyStorageSpot.cityCenterInterpolation", { city })
    : t("cmp.useNearbyStorageSpot.cityCenter");
  return { origin, isGeo };
}
