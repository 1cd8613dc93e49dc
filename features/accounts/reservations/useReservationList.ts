import { useCallback, useMemo } from "react";

import { useGetReservationsQuery, useGetUserReservationsQuery } from "@/api/hooks";
import { useReservationNonces } from "@/api/nonces/useReservationNonces";
import { useAuth } from "@tarvik/auth/useAuth";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { useInvalidateQueries } from "@tarvik/query-cache/useInvalidateQueries";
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

  const invalidateQueries = useInvalidateQueries();
  const refresh = useCallback(
    () => invalidateQueries("GetUserReservations", "GetReservations"),
    [invalidateQueries],
  );
  useScreenFocusEffect(() => {
    void refresh();
  }, [refresh]);

  const found = authenticated ? own.data?.user?.reservations : guest.data?.reservations;
  const reservations = useMemo(() => {
    const list = Array.isArray(found) ? found : getListQueryNodes(found);
    return toListedReservations(list.filter(Boolean) as ListedReservation[]);
  }, [found]);

  return {
    reservations,
    refresh,
    isFetching: active.isFetching,
    isLoading: !hasLoadedNonces || active.isLoading,
    hasFailed: active.isError && !found,
  };
}
