import { ReservationPaymentReceiver } from "@/api/enums";
import type { BookArguments } from "@/features/booking";
import { PaymentMethods } from "@/features/payments";
import { openPayment } from "@tarvik/kiosk/useKioskStore";
import { splitFullName } from "@tarvik/utils/splitFullName";

import type { ReaderPayments } from "../reader/readerPayments";

export type KioskPayment = typeof PaymentMethods.Reader | typeof PaymentMethods.DirectPayment;

/** What the guest agreed to by pressing "Continue" on the summary. */
export interface Agreement {
  /** Absent if there is nothing to pay. */
  paymentMethod: KioskPayment | undefined;
  /** In hundredths of the currency's unit. */
  amount: number;
}

export interface Guest {
  name: string;
  email: string;
}

/** Turns the guest's answers into the request to book. */
export function toBookingArguments(
  { paymentMethod, amount }: Agreement,
  { name, email }: Guest,
  { confirmPayment, cancelPayment, endPayment, readPayment }: ReaderPayments,
): BookArguments {
  const { firstName, lastName } = splitFullName(name);
  const common = {
    shippingContact: { firstName, lastName, email: email.trim() },
    shownAmount: amount,
    skipAuthentication: true,
    // Needed for cash, too: an earlier try may have been paid by card.
    readPayment,
    endPayment,
  };
  if (paymentMethod === PaymentMethods.Reader) {
    const paymentMethodId = "tap_to_pay";
    return {
      ...common,
      paymentMethod,
      paymentMethodId,
      confirmPayment(secret) {
        void openPayment.keep(secret);
        return confirmPayment(secret);
      },
      cancelPayment,
    };
  }
  const paymentReceiver = paymentMethod && ReservationPaymentReceiver.Store;
  return { ...common, paymentMethod: PaymentMethods.DirectPayment, paymentReceiver };
}
