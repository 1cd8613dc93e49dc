import { useEffect } from "react";

import type { Reservation } from "@/features/booking";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";

import { lookForMoved } from "./lookForMoved";
import { useOpenMoves } from "./openMoves";

type Listed = Pick<Reservation, "id" | "status">;

/** Tells bookings that were given up from those that stand at another store, nobody knows where. */
export function useSoughtBookings() {
  const openIds = useOpenMoves.useOpenIds();
  const isSeeking = useOpenMoves.useIsSeeking();
  useEffect(() => void lookForMoved(), []);
  return {
    isSought: ({ id, status }: Listed) =>
      status === "CANCELLED" && (!openIds || openIds.includes(id)),
    /** It wasn't told, and is asked for again after a while. */
    hasFailed: openIds !== undefined && !isSeeking,
    lookAgain: lookForMoved,
  };
}

/** Leads a screen about a booking that was moved on to the one that stands in its place. */
export function useMovedBooking(reservationId: string) {
  const navigation = useMainNavigation();
  const newId = useOpenMoves.useMovedTo()[reservationId];
  useScreenFocusEffect(() => {
    if (newId) navigation.reset({ routes: routesTo(newId) });
  }, [newId, navigation]);
  return { ...useSoughtBookings(), isFound: newId !== undefined };
}

export const routesTo = (reservationId: string) => [
  { name: AppRoute.Search },
  { name: AppRoute.Settings },
  { name: AppRoute.Reservations },
  { name: AppRoute.Confirmation, params: { reservationId } },
];
