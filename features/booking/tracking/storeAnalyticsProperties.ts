import { revertStripeAmount } from "@tarvik/i18n/currency";

import type { ParsedStorageSpot } from "../storageSpot/parseStorageSpot";

/** The store's properties that are reported with every event about it. */
export function storeAnalyticsProperties(store: ParsedStorageSpot) {
  const { id, name, distance, coordinates, displayStatus, openingInfo, city, price } = store;
  return {
    id,
    name,
    distance,
    coordinates,
    displayStatus,
    openingStatus: openingInfo.status,
    storeCityId: city?.id,
    storeCityName: city?.name,
    storeCountryName: city?.country,
    storePricePerBag: revertStripeAmount(price ?? 0),
    storeCurrency: store.currency,
    storeName: name,
    partnerTier: store.rawTagKeys.find((key) => key.startsWith("loyalty_program")),
  };
}
