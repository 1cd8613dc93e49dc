import { GeocodingScope, usePlaceSearch } from "@/features/places";
import { useDistanceOrigin } from "@/features/store";
import { useTranslation } from "@tarvik/i18n/useTranslation";

/**
 * How to name the searched place when telling distances from it. There is no `origin` if the list
 * tells no distances either.
 */
export function useOrigin() {
  const { t } = useTranslation();
  const { query, searchResult } = usePlaceSearch.useSearch();
  const origin = useDistanceOrigin();
  const isGeo = searchResult.scope === GeocodingScope.Geolocation;
  // The list needn't name a place that people know. Here, the line would end in the middle.
  if (origin !== "") return { origin, isGeo };
  return { origin: isGeo ? t("cmp.useNearbyStorageSpot.you") : query, isGeo };
}
