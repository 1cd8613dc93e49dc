import { useState } from "react";

import { useAuth } from "@tarvik/auth/useAuth";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { nop } from "@tarvik/utils/nop";

import { useUser } from "../user/UserProvider";
import { unfinishedBookings } from "./appBookingRoad";
import { mayBePaid, type UnfinishedBooking } from "./unfinishedBookings";

/** A guest may have signed in since; who was signed in stays somebody else. */
const findOpen = (bookings: UnfinishedBooking[], userId: string | undefined) =>
  bookings.findLast(
    (booking) =>
      (booking.userId === undefined || booking.userId === userId) &&
      !booking.seenAt &&
      mayBePaid(booking),
  );

/** The same at this moment: another tab may just have paid. */
export const findOpenBooking = async (userId: string | undefined) =>
  findOpen(await unfinishedBookings.list().catch(() => []), userId);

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

  return findOpen(bookings, authenticated ? userId : undefined);
}
