import { useCallback, useMemo } from "react";

import { ReservationStatus } from "@/api/enums";
import { useGetUserReservationsQuery } from "@/api/hooks";
import { useAuth } from "@tarvik/auth/useAuth";
import { getListQueryNodes } from "@tarvik/utils/getListQueryNodes";

/** The signed-in user's bookings that are confirmed and not checked out. */
export function useGetActiveReservations() {
  const { authenticated } = useAuth();
  const {
    data,
    isLoading,
    refetch: read,
  } = useGetUserReservationsQuery(undefined, { enabled: authenticated });

  const reservations = useMemo(() => getListQueryNodes(data?.user?.reservations), [data]);
  const activeReservations = useMemo(
    () =>
      reservations.filter(
        ({ status, checkedOutAt }) => status === ReservationStatus.Confirmed && !checkedOutAt,
      ),
    [reservations],
  );
  // Several components load this when the screen opens. They share one request.
  const refetch = useCallback(() => read({ cancelRefetch: false }), [read]);

  return { reservations, activeReservations, isLoading, refetch };
}
