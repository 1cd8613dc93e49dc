import { useEffect, useMemo } from "react";

import { useGetReservationsQuery, useGetUserReservationsQuery } from "@/api/hooks";
import { useReservationNonces } from "@/api/nonces/useReservationNonces";
import { getStay, keepListedBookings, useKeptBookings } from "@/features/booking";
import { useSoughtBookings } from "@/features/reservation-management";
import { useAuth } from "@tarvik/auth/useAuth";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { getListQueryNodes } from "@tarvik/utils/getListQueryNodes";
import { notEmpty } from "@tarvik/utils/notEmpty";

import { type ListedReservation, toListedReservations } from "./listedReservations";

/**
 * The account's bookings and those made on this device as a guest: with another address, or before
 * the sign-in, the account doesn't know them.
 */
export function useReservationList() {
  const { authenticated } = useAuth();
  const { reservationNonces, hasLoadedNonces, updateNonceData } = useReservationNonces();
  // Also those that go with the account: a link may have brought another account's booking here.
  const reservationIds = Object.keys(reservationNonces);
  const hasGuestBookings = reservationIds.length > 0;

  const own = useGetUserReservationsQuery(undefined, { enabled: authenticated });
  const guest = useGetReservationsQuery({ reservationIds }, { enabled: hasGuestBookings });

  const ownFailure = useFailedQuery("GetUserReservations");
  const guestFailure = useFailedQuery("GetReservations");

  // The tab bar refreshes an account's bookings. A first load that is under way is joined.
  const { refetch } = guest;
  useScreenFocusEffect(() => {
    if (hasGuestBookings) void refetch({ cancelRefetch: false });
  }, [hasGuestBookings, refetch]);

  const ownFound = authenticated ? own.data : undefined;
  const guestFound = hasGuestBookings ? guest.data : undefined;
  // A stay made longer on another device must not vanish from this one with the bags in the store.
  useEffect(() => {
    const found = (guestFound?.reservations ?? []).filter(notEmpty);
    for (const each of found) updateNonceData(each.id, each, getStay(each));
    void keepListedBookings(found);
  }, [guestFound, updateNonceData]);
  // Without the account's, a guest's alone would look like all there is.
  const isIncomplete = authenticated && !ownFound;
  const isAwaited = isIncomplete || (hasGuestBookings && !guestFound);
  const allKept = useKeptBookings();
  const kept = isAwaited ? allKept : undefined;
  const listed = useMemo(() => {
    const told = isIncomplete
      ? []
      : [...getListQueryNodes(ownFound?.user?.reservations), ...(guestFound?.reservations ?? [])];
    const list = [...told, ...(kept ?? []).map(({ reservation }) => reservation)];
    return toListedReservations(list.filter(Boolean) as ListedReservation[]);
  }, [isIncomplete, ownFound, guestFound, kept]);

  // What stands at another store by now must not read "cancelled", nor "no bookings".
  const moved = useSoughtBookings();
  const reservations = listed.filter((reservation) => !moved.isSought(reservation));
  const isMissing = reservations.length < listed.length;

  return {
    reservations,
    /** In milliseconds, while only the device tells some of them. */
    keptAt: kept?.length ? Math.min(...kept.map(({ at }) => at)) : undefined,
    refresh: () =>
      Promise.all([ownFailure.retry(), guestFailure.retry(), isMissing && moved.lookAgain()]),
    isFetching: own.isFetching || guest.isFetching,
    isLoading:
      !hasLoadedNonces || own.isLoading || guest.isLoading || (isMissing && !moved.hasFailed),
    hasFailed: ownFailure.hasFailed || guestFailure.hasFailed || (isMissing && moved.hasFailed),
  };
}
