import {
  lockerAvailability,
  lookUpStore,
  nearbyPois,
  reviewsOf,
  searchNearby,
  toStorageSpot,
  type Coordinates,
  type ProductType,
  type StoreFilter,
} from "../../world";
import { pageInfo, positionAfter, toConnection, type Page } from "../connection";
import { findStore, holdsSpace, inStoreZone, itemsBooked } from "../pricing";
import { customerReviewsOf } from "../reviews";
import type { Backend } from "../types";
import type { Context, Resolvers } from "./context";

/**
 * Counts what is booked at a store. Searches ask for many stores, so those without bookings are
 * skipped.
 */
function bookedAt(backend: Backend, filter: StoreFilter | null | undefined) {
  const busy = new Set<string>();
  for (const each of backend.reservations.values()) if (holdsSpace(each)) busy.add(each.store.id);
  const now = backend.clock.date().toISOString();
  return (storeId: string) => {
    const store = busy.has(storeId) && backend.world.storeById.get(storeId);
    if (!store) return 0;
    const from = inStoreZone(store, filter?.checkInDate ?? now);
    return itemsBooked(backend, storeId, from, inStoreZone(store, filter?.checkOutDate ?? now));
  };
}

type StoreArgs = {
  id?: string | null;
  coordinates?: Coordinates | null;
  filter?: StoreFilter | null;
  language?: string | null;
};

function readStore({ id, coordinates, filter, language }: StoreArgs, { backend }: Context) {
  const store = findStore(backend, id);
  const now = backend.clock.date();
  const hit = lookUpStore(store, { coordinates, filter, now, bookedAt: bookedAt(backend, filter) });
  return toStorageSpot(hit, language);
}

type ReviewArgs = {
  storeId?: string | null;
  orderBy?: { field?: string | null; direction?: string | null }[] | null;
  first: number;
  after?: string | null;
  minRating?: number | null;
  withFeedback?: boolean | null;
  preferredLanguage?: string | null;
};

function readReviews(args: ReviewArgs, { backend }: Context) {
  const store = findStore(backend, args.storeId);
  const all = [...customerReviewsOf(backend, store.id), ...reviewsOf(store, backend.clock.date())];
  const reviews = all.filter(
    ({ rating, feedback }) =>
      rating >= (args.minRating ?? 0) && (!args.withFeedback || Boolean(feedback)),
  );
  const value = (review: (typeof reviews)[number], field: string | null | undefined) => {
    if (field === "RATING") return review.rating;
    if (field === "COMPLETED_AT") return Date.parse(review.completedAt);
    return field === "RELEVANCE" ? review.relevance : 0;
  };
  const orders = args.orderBy ?? [];
  reviews.sort((a, b) => {
    for (const { field, direction } of orders) {
      const difference = value(a, field) - value(b, field);
      if (difference) return direction === "ASC" ? difference : -difference;
    }
    return 0;
  });
  // There are only translations into English.
  const isEnglish = !args.preferredLanguage || args.preferredLanguage.startsWith("en");
  const texts = isEnglish
    ? reviews
    : reviews.map((review) => ({ ...review, translatedFeedback: null }));
  return toConnection(texts, args);
}

export const queries: Resolvers = {
  aggregateRating: (_, { backend }) => backend.world.aggregateRating,
  getLockerAvailability: ({ id }, { backend }) => {
    const store = findStore(backend, id);
    const taken: Partial<Record<ProductType, number>> = {};
    for (const each of backend.reservations.values())
      if (each.store.id === store.id && holdsSpace(each))
        for (const { type, status } of each.lockers)
          if (status === "NEW" || status === "CHECKED_IN") taken[type] = (taken[type] ?? 0) + 1;
    return lockerAvailability(store, taken);
  },
  stores: (
    args: StoreArgs & Page & { ids?: string[] | null; distance?: number | null },
    { backend },
  ) => {
    const { ids, coordinates, filter, distance, first, after, language } = args;
    const skip = positionAfter(after);
    const { hits, hasMore } = searchNearby(backend.world, {
      ids,
      coordinates,
      filter,
      distance,
      first,
      skip,
      bookedAt: bookedAt(backend, filter),
      now: backend.clock.date(),
    });
    return {
      edges: hits.map((hit) => ({ node: toStorageSpot(hit, language) })),
      pageInfo: pageInfo(skip, hits.length, hasMore),
    };
  },
  store: readStore,
  walkInStore: readStore,
  pois: ({ coordinates, first }, _) => toConnection(nearbyPois(coordinates, first ?? 20), {}),
  reviews: readReviews,
};
