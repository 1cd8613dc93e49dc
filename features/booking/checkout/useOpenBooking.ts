import { useState } from "react";

import { useAuth } from "@tarvik/auth/useAuth";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { nop } from "@tarvik/utils/nop";

import { useUser } from "../user/UserProvider";
import { unfinishedBookings } from "./appBookingRoad";
import { mayBePaid, type UnfinishedBooking } from "./unfinishedBookings";

/** A booking that may be paid, and whose end was never seen: a reload has taken its screen away. */
export function useOpenBooking() {
  const { authenticated } = useAuth();
  const userId = useUser().user.id ?? undefined;
  const [bookings, setBookings] = useState<UnfinishedBooking[]>([]);

  useScreenFocusEffect(() => {
    let isCurrent = true;
    unfinishedBookings.list().then((list) => isCurrent && setBookings(list), nop);
    return () => {
      isCurrent = false;
    };
  }, []);

  return bookings.findLast((booking) => {
    // A guest may have signed in since; who was signed in stays somebody else.
    const isOwn = booking.userId === undefined || (authenticated && booking.userId === userId);
    return isOwn && !booking.seenAt && mayBePaid(booking);
  });
}
