import { optionalFilter } from "@tarvik/utils/optionalFilter";

import type { ParsedStorageSpot } from "../storageSpot/parseStorageSpot";
import { isHighlyRatedStore, isOpen24Store } from "../storageSpot/storeFacts";

export interface SearchFilters {
  open24h: boolean;
  highlyRated: boolean;
  openNow: boolean;
  lockers: boolean;
}

export const DEFAULT_FILTERS: SearchFilters = {
  open24h: false,
  highlyRated: false,
  openNow: false,
  lockers: false,
};

/** The stores that pass every filter that is on, in their order. */
export function filterStores(stores: ParsedStorageSpot[], filters: SearchFilters) {
  return stores.filter(
    (store) =>
      optionalFilter(store, isOpen24Store, filters.open24h) &&
      optionalFilter(store, isHighlyRatedStore, filters.highlyRated) &&
      optionalFilter(store, ({ isStoreOpen }) => isStoreOpen, filters.openNow) &&
      optionalFilter(store, ({ isLocker }) => isLocker, filters.lockers),
  );
}
