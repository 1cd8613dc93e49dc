import { GeocodingScope, isRoughPosition, usePlace } from "@/features/places";
import { useTranslation } from "@tarvik/i18n/useTranslation";

const exact = [GeocodingScope.Geolocation, GeocodingScope.Street, GeocodingScope.Place];
const cities = [GeocodingScope.City, GeocodingScope.GeoIp];

/**
 * The name of the place from which the search measures distances. It is empty if people are there
 * or have named that place themselves, because then they know it. It is undefined if the distance
 * means nothing to them: then show none.
 */
export function useDistanceOrigin() {
  const { t } = useTranslation();
  const place = usePlace();
  const { scope, city, types } = place;
  if (isRoughPosition(place)) return undefined;
  const isPostcode = scope === GeocodingScope.City && types.includes("postal_code");
  if (isPostcode || exact.includes(scope)) return "";
  if (!cities.includes(scope)) return undefined;
  return city
    ? t("cmp.useNearbyStorageSpot.cityCenterInterpolation", { city })
    : t("cmp.useNearbyStorageSpot.cityCenter");
}
