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

  const activeReservations = useMemo(
    () =>
      getListQueryNodes(data?.user?.reservations).filter(
        ({ status, checkedOutAt }) => status === ReservationStatus.Confirmed && !checkedOutAt,
      ),
    [data],
  );
  // Several parts of a screen ask when it comes up: they share one request.
  const refetch = useCallback(() => read({ cancelRefetch: false }), [read]);

  return { activeReservations, isLoading, refetch };
}
