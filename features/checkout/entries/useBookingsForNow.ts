import { useGetReservationsQuery, useGetUserReservationsQuery } from "@/api/hooks";
import { useReservationNonces } from "@/api/nonces/useReservationNonces";
import type { ParsedStorageSpot } from "@/features/booking";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { useAuth } from "@tarvik/auth/useAuth";
import { getListQueryNodes } from "@tarvik/utils/getListQueryNodes";

import { isForNow } from "./isForNow";

/** The bookings at this store that somebody at its door may have come for. */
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
    // An account's may be known to the device, too.
    ids: [...new Set(found.flatMap((booking) => booking?.id ?? []))],
    // What is remembered may be of before the bags were collected.
    isLoading: !hasLoadedNonces || own.isFetching || guest.isFetching,
  };
}
