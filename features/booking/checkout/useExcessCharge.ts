import { useEffect, useState } from "react";

import { nop } from "@tarvik/utils/nop";

import { unfinishedBookings } from "./appBookingRoad";
import type { Reservation } from "./bookingRun";
import { getExcessCharge } from "./excessCharge";
import type { UnfinishedBooking } from "./unfinishedBookings";

/** Whether a booking that was just made here has cost more than its checkout said. */
export function useExcessCharge(reservation: Reservation) {
  const { id } = reservation;
  const [booking, setBooking] = useState<UnfinishedBooking>();
  useEffect(() => {
    let isCurrent = true;
    unfinishedBookings.list().then((bookings) => {
      if (isCurrent) setBooking(bookings.find((each) => each.reservation?.id === id));
    }, nop);
    return () => {
      isCurrent = false;
    };
  }, [id]);
  return booking && getExcessCharge(booking, reservation);
}
