import { useCallback, useMemo } from "react";

import { ReservationStatus } from "@/api/enums";
import { useGetUserReservationsQuery } from "@/api/hooks";
import { useAuth } from "@tarvik/auth/useAuth";
import { useInvalidateQueries } from "@tarvik/query-cache/useInvalidateQueries";
import { getListQueryNodes } from "@tarvik/utils/getListQueryNodes";

/** The signed-in user's bookings that are confirmed and not checked out. */
export function useGetActiveReservations() {
  const { authenticated } = useAuth();
  const invalidateQueries = useInvalidateQueries();
  const { data, isLoading } = useGetUserReservationsQuery(undefined, { enabled: authenticated });

  const activeReservations = useMemo(
    () =>
      getListQueryNodes(data?.user?.reservations).filter(
        ({ status, checkedOutAt }) => status === ReservationStatus.Confirmed && !checkedOutAt,
      ),
    [data],
  );
  const refetch = useCallback(() => invalidateQueries("GetUserReservations"), [invalidateQueries]);

  return { activeReservations, isLoading, refetch };
}
