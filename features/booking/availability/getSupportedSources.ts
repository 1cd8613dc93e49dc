import { ReservationSource } from "@/api/enums";

import type { ParsedStorageSpot } from "../storageSpot/parseStorageSpot";

type Store = Pick<ParsedStorageSpot, "excludedReservationSources" | "partnershipInfo">;

/** Tells whether a store takes the bags of its own guests, and of people who just walk in. */
export function getSupportedSources(store: Store | undefined) {
  const takes = (source: ReservationSource) =>
    store !== undefined && !store.excludedReservationSources?.includes(source.toLowerCase());
  return {
    supportsPartnerAcquiredBookings:
      Boolean(store?.partnershipInfo) && takes(ReservationSource.PartnerAcquired),
    supportsWalkInBookings: takes(ReservationSource.WalkIn),
  };
}
