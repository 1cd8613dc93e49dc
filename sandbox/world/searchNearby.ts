/*
 * Finds stores for a search and works out how each one is shown. searchNearby filters and sorts by
 * cheap data first, then passes the candidates one by one to lookUpStore until the page is full.
 * It changes neither the world nor the search.
 */
import { displayStatusFor } from "./openingRules";
import type { Coordinates, NearbyResult, NearbySearch, Store, StoreHit, World } from "./types";

const EARTH_RADIUS = 6_371_008;
const RADIANS = Math.PI / 180;
const DEFAULT_DISTANCE = 50_000;
const DEFAULT_FIRST = 20;

/**
 * This is the haversine formula. Meridians draw together towards the poles, so shrink reduces the
 * east-west part. One degree of latitude comes to about 111,195 metres.
 */
export function distanceInMetres(from: Coordinates, to: Coordinates): number {
  const north = Math.sin(((to.latitude - from.latitude) * RADIANS) / 2);
  const east = Math.sin(((to.longitude - from.longitude) * RADIANS) / 2);
  const shrink = Math.cos(from.latitude * RADIANS) * Math.cos(to.latitude * RADIANS);
  return 2 * EARTH_RADIUS * Math.asin(Math.sqrt(north * north + shrink * east * east));
}

/** Returns a single store, for its own page. */
export function lookUpStore(
  store: Store,
  search: Pick<NearbySearch, "bookedAt" | "coordinates" | "filter" | "now">,
): StoreHit {
  const { bookedAt, coordinates, filter, now } = search;
  // Without dates, the status is for a stay that starts and ends now.
  const checkIn = filter?.checkInDate ?? now.toISOString();
  return {
    store,
    distance: coordinates ? Math.round(distanceInMetres(coordinates, store.coordinates)) : null,
    displayStatus: displayStatusFor(store, {
      checkIn,
      checkOut: filter?.checkOutDate ?? checkIn,
      items: filter?.bags ?? 1,
      booked: bookedAt?.(store.id) ?? 0,
      now,
    }),
  };
}

/**
 * Returns the nearest stores first. Distances are quick to calculate for all stores. The opening
 * status is slow, so it is found out only for as many stores as the answer needs.
 */
export function searchNearby(world: World, search: NearbySearch): NearbyResult {
  const { coordinates, filter } = search;
  const ids = search.ids ? new Set(search.ids) : null;
  // Searching by ids includes lockers and drops the distance limit, unless the search sets these
  // itself.
  const includeLockers = filter?.includeLockers ?? ids !== null;
  const reach = search.distance ?? (ids ? Infinity : DEFAULT_DISTANCE);
  const first = search.first ?? DEFAULT_FIRST;
  let toSkip = search.skip ?? 0;

  // Without coordinates all distances are 0, so the sort keeps the order of the world's stores.
  const candidates = world.stores
    .filter(
      (store) =>
        (ids ? ids.has(store.id) && store.listing !== "delisted" : store.listing === "active") &&
        (includeLockers || store.type !== "Locker"),
    )
    .map((store) => ({
      store,
      distance: coordinates ? distanceInMetres(coordinates, store.coordinates) : 0,
    }))
    .filter(({ distance }) => distance <= reach)
    .sort((one, other) => one.distance - other.distance);

  const hits: StoreHit[] = [];
  for (const { store } of candidates) {
    const hit = lookUpStore(store, search);
    const isWanted =
      !filter?.excludeUnavailable ||
      hit.displayStatus === "OPEN" ||
      (hit.displayStatus === "OUT_OF_CAPACITY" && !filter.capacityCheck);
    if (!isWanted) continue;
    // Only wanted stores count as skipped, so pages neither overlap nor leave gaps.
    if (toSkip > 0) {
      toSkip -= 1;
      continue;
    }
    // One more wanted store has turned up after a full page, which proves that there are more.
    if (hits.length === first) return { hits, hasMore: true };
    hits.push(hit);
  }
  return { hits, hasMore: false };
}
