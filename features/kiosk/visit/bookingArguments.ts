import { ReservationPaymentReceiver } from "@/api/enums";
import type { BookArguments } from "@/features/booking";
import { PaymentMethods } from "@/features/payments";
import { openPayment } from "@tarvik/kiosk/useKioskStore";
import { splitFullName } from "@tarvik/utils/splitFullName";

import type { ReaderPayments } from "../reader/readerPayments";

export type KioskPayment = typeof PaymentMethods.Reader | typeof PaymentMethods.DirectPayment;

/** What the guest has seen on the summary and pressed "Continue" on. */
export interface Agreement {
  /** Absent where nothing is to pay. */
  way: KioskPayment | undefined;
  /** Hundredths. */
  amount: number;
}

export interface Guest {
  name: string;
  email: string;
}

/** A guest's booking, paid as agreed. */
export function toBookingArguments(
  { way, amount }: Agreement,
  { name, email }: Guest,
  { confirmPayment, cancelPayment, endPayment, readPayment }: ReaderPayments,
): BookArguments {
  const { firstName, lastName } = splitFullName(name);
  const common = {
    shippingContact: { firstName, lastName, email: email.trim() },
    shownAmount: amount,
    skipAuthentication: true,
    // Also for cash: an earlier try may have been paid by card.
    readPayment,
    endPayment,
  };
  if (way === PaymentMethods.Reader) {
    const paymentMethodId = "tap_to_pay";
    return {
      ...common,
      paymentMethod: way,
      paymentMethodId,
      confirmPayment(secret) {
        void openPayment.keep(secret);
        return confirmPayment(secret);
      },
      cancelPayment,
    };
  }
  const paymentReceiver = way && ReservationPaymentReceiver.Store;
  return { ...common, paymentMethod: PaymentMethods.DirectPayment, paymentReceiver };
}
