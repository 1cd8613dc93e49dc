import { useEffect } from "react";

import type { Reservation } from "@/features/booking";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";

import { routesToBooking } from "../routesToBooking";
import { findMovedBookings } from "./findMovedBookings";
import { useOpenMoves } from "./openMoves";

type Listed = Pick<Reservation, "id" | "status">;

/**
 * Tells cancelled bookings from moved ones. The back end shows both as cancelled, and the device
 * may not know yet where a moved one is. Looks again whenever `status` changes, as another tab may
 * have moved the booking.
 */
export function useSoughtBookings(status?: string | null) {
  const openIds = useOpenMoves.useOpenIds();
  const isSeeking = useOpenMoves.useIsSeeking();
  useEffect(() => void findMovedBookings(), [status]);
  return {
    isSought: ({ id, status }: Listed) =>
      status === "CANCELLED" && (!openIds || openIds.includes(id)),
    /** The back end didn't say where they are. The app asks again after a while. */
    hasFailed: openIds !== undefined && !isSeeking,
    retry: findMovedBookings,
  };
}

/** If a booking was moved, opens the one that has replaced it. */
export function useMovedBooking(reservationId: string, status?: string | null) {
  const navigation = useMainNavigation();
  const newId = useOpenMoves.useMovedTo()[reservationId];
  useScreenFocusEffect(() => {
    if (newId) navigation.reset({ routes: routesToBooking(newId) });
  }, [newId, navigation]);
  return { ...useSoughtBookings(status), isFound: newId !== undefined };
}
