import { ReservationSource } from "@/api/enums";

import type { ParsedStorageSpot } from "../storageSpot/parseStorageSpot";

type Store = Pick<ParsedStorageSpot, "excludedReservationSources" | "partnershipInfo">;

/** Whose bags a store takes: its own guests', and those of people from the street. */
export function getSupportedSources(store: Store | undefined) {
  const takes = (source: ReservationSource) =>
    store !== undefined && !store.excludedReservationSources?.includes(source.toLowerCase());
  return {
    supportsPartnerAcquiredBookings:
      Boolean(store?.partnershipInfo) && takes(ReservationSource.PartnerAcquired),
    supportsWalkInBookings: takes(ReservationSource.WalkIn),
  };
}
