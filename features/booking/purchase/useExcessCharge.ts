import { useEffect, useState } from "react";

import { nop } from "@tarvik/utils/nop";

import type { Reservation } from "../reservation";
import { unfinishedBookings } from "./appBookingMemories";
import { getExcessCharge } from "./excessCharge";
import { findRecord } from "./isBookingOf";
import type { UnfinishedBooking } from "./unfinishedBookings";

/** Tells if a booking that was just made on this device has cost more than its checkout said. */
export function useExcessCharge(reservation: Reservation) {
  const [booking, setBooking] = useState<UnfinishedBooking>();
  useEffect(() => {
    let isCurrent = true;
    unfinishedBookings.list().then((bookings) => {
      if (isCurrent) setBooking(findRecord(bookings, reservation));
    }, nop);
    return () => {
      isCurrent = false;
    };
  }, [reservation]);
  return booking && getExcessCharge(booking, reservation);
}
