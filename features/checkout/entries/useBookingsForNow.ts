import { useGetReservationsQuery, useGetUserReservationsQuery } from "@/api/hooks";
import { useReservationNonces } from "@/api/nonces/useReservationNonces";
import type { ParsedStorageSpot } from "@/features/booking";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { useAuth } from "@tarvik/auth/useAuth";
import { getListQueryNodes } from "@tarvik/utils/getListQueryNodes";

import { isForNow } from "./isForNow";

/** The customer's bookings for which they may be at this store's door now. */
export function useBookingsForNow(store: Pick<ParsedStorageSpot, "id" | "city"> | undefined) {
  const { authenticated } = useAuth();
  const { getReservationIdsForStore, hasLoadedNonces } = useReservationNonces();
  const storeId = store?.id;
  const reservationIds = storeId ? getReservationIdsForStore(storeId) : [];

  const own = useGetUserReservationsQuery(
    { storeId },
    { enabled: Boolean(storeId) && authenticated },
  );
  const guest = useGetReservationsQuery({ reservationIds }, { enabled: reservationIds.length > 0 });
  const found = [
    ...(authenticated ? getListQueryNodes(own.data?.user?.reservations) : []),
    ...(reservationIds.length > 0 ? (guest.data?.reservations ?? []) : []),
  ].filter((booking) => booking && isForNow(booking, storeNow(store)));
  return {
    // The device may remember a booking that is also in the account. List it once.
    ids: [...new Set(found.flatMap((booking) => booking?.id ?? []))],
    // Cached bookings may be outdated, for example after the bags were collected. Wait for the new
    // answer.
    isLoading: !hasLoadedNonces || own.isFetching || guest.isFetching,
  };
}
