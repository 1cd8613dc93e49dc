import type { ParsedStorageSpot } from "../storageSpot/parseStorageSpot";
import { storeAnalyticsProperties } from "../tracking/storeAnalyticsProperties";

function countBy<Item>(items: readonly Item[], toKey: (item: Item) => unknown) {
  const counts: Record<string, number> = {};
  for (const item of items) {
    const key = String(toKey(item));
    counts[key] = (counts[key] ?? 0) + 1;
  }
  return counts;
}

/** Sums up the stores that a search has found, for its analytics event. */
export function aggregateStores(stores: readonly ParsedStorageSpot[]) {
  const [first] = stores;
  if (!first) return { total: 0 };
  const closest = stores.reduce((best, store) => (store.distance < best.distance ? store : best));
  return {
    closestSpot: storeAnalyticsProperties(closest),
    firstOnList: storeAnalyticsProperties(first),
    totalByDisplayStatus: countBy(stores, ({ displayStatus }) => displayStatus),
    totalByOpeningStatus: countBy(stores, ({ openingInfo }) => openingInfo.status),
    total: stores.length,
  };
}

export type StoreAggregates = ReturnType<typeof aggregateStores>;
