import { useMemo } from "react";

import { useGetReservationsQuery, useGetUserReservationsQuery } from "@/api/hooks";
import { useReservationNonces } from "@/api/nonces/useReservationNonces";
import { useSoughtBookings } from "@/features/reservation-management";
import { useAuth } from "@tarvik/auth/useAuth";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { getListQueryNodes } from "@tarvik/utils/getListQueryNodes";

import { type ListedReservation, toListedReservations } from "./listedReservations";

/** The account's bookings; for a guest, those made on this device. */
export function useReservationList() {
  const { authenticated } = useAuth();
  const { reservationNonces, hasLoadedNonces } = useReservationNonces();
  const reservationIds = Object.keys(reservationNonces);
  const isGuestWithBookings = !authenticated && reservationIds.length > 0;

  const own = useGetUserReservationsQuery(undefined, { enabled: authenticated });
  const guest = useGetReservationsQuery({ reservationIds }, { enabled: isGuestWithBookings });
  const active = authenticated ? own : guest;

  const { hasFailed, retry } = useFailedQuery(
    authenticated ? "GetUserReservations" : "GetReservations",
  );

  // The tab bar refreshes an account's bookings. A first load that is under way is joined.
  const { refetch } = guest;
  useScreenFocusEffect(() => {
    if (isGuestWithBookings) void refetch({ cancelRefetch: false });
  }, [isGuestWithBookings, refetch]);

  const found = authenticated ? own.data?.user?.reservations : guest.data?.reservations;
  const listed = useMemo(() => {
    const list = Array.isArray(found) ? found : getListQueryNodes(found);
    return toListedReservations(list.filter(Boolean) as ListedReservation[]);
  }, [found]);

  // What stands at another store by now must not read "cancelled", nor "no bookings".
  const moved = useSoughtBookings();
  const reservations = listed.filter((reservation) => !moved.isSought(reservation));
  const isMissing = reservations.length < listed.length;

  return {
    reservations,
    refresh: () => Promise.all([retry(), isMissing && moved.lookAgain()]),
    isFetching: active.isFetching,
    isLoading: !hasLoadedNonces || active.isLoading || (isMissing && !moved.hasFailed),
    hasFailed: hasFailed || (isMissing && moved.hasFailed),
  };
}
