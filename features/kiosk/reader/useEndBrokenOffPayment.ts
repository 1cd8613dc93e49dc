import { useEffect, useState } from "react";

import { Datadog } from "@tarvik/datadog/datadog";
import { openPayment, useKioskStore } from "@tarvik/kiosk/useKioskStore";

import { usePaymentTerminal } from "./PaymentTerminalProvider";

/**
 * Cancels a payment that was open when the tablet restarted. Its unpaid booking holds the place, so
 * the same guest could neither pay nor choose cash for some minutes.
 */
export function useEndBrokenOffPayment() {
  const { isReaderReady, payments } = usePaymentTerminal();
  // Remember what was open at the start. Later payments belong to guests who are still here.
  const [brokenOff] = useState(() => ({
    bookingSince: useKioskStore.getState().bookingSince,
    secret: openPayment.read(),
  }));

  useEffect(() => {
    if (!isReaderReady || !brokenOff.bookingSince) return;
    const end = async () => {
      const secret = await brokenOff.secret;
      if (!secret || !(await payments.endPayment(secret))) return;
      // Nobody has paid, so guests needn't be warned of paying twice.
      const { bookingSince, endBooking } = useKioskStore.getState();
      if (bookingSince === brokenOff.bookingSince) endBooking();
    };
    end().catch((error) => Datadog.addError(error));
  }, [isReaderReady, payments, brokenOff]);
}
