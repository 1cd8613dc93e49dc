import { useState } from "react";

import { useReadPayment } from "@/features/payments";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";

import { unfinishedBookings } from "./appBookingMemories";
import { isPerhapsPaid } from "./isPerhapsPaid";
import { toCheckoutParams } from "./toCheckoutParams";

/** How often to ask again: the customer may still approve the payment in the bank's app. */
const ASK_EVERY_MS = 5000;

interface UnpaidBooking {
  isAsking: boolean;
  /** The parameters of the checkout in which it can be paid; absent if it may be paid already. */
  checkout?: ReturnType<typeof toCheckoutParams>;
}

/** Tells if an undecided booking was begun on this device and never paid, and where to pay it. */
export function useUnpaidBooking(reservationId: string | undefined): UnpaidBooking {
  const readPayment = useReadPayment();
  const [state, setState] = useState<UnpaidBooking>({ isAsking: true });

  useScreenFocusEffect(() => {
    if (!reservationId) return;
    let timer: ReturnType<typeof setTimeout>;
    let isCurrent = true;
    async function ask() {
      const bookings = await unfinishedBookings.list().catch(() => []);
      const booking = bookings.find(({ reservation }) => reservation?.id === reservationId);
      const isPaid = !booking || (await isPerhapsPaid(booking, readPayment).catch(() => true));
      if (!isCurrent) return;
      setState({ isAsking: false, checkout: isPaid ? undefined : toCheckoutParams(booking) });
      if (!isPaid) timer = setTimeout(() => void ask(), ASK_EVERY_MS);
    }
    void ask();
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [reservationId, readPayment]);

  return reservationId ? state : { isAsking: false };
}
