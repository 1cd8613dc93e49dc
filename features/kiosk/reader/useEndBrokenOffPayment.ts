import { useEffect, useState } from "react";

import { Datadog } from "@tarvik/datadog/datadog";
import { openPayment, useKioskStore } from "@tarvik/kiosk/useKioskStore";

import { usePaymentTerminal } from "./PaymentTerminalProvider";

/**
 * A payment that was still open when the tablet broke off holds its booking's place: the same guest
 * could neither pay nor choose cash for minutes.
 */
export function useEndBrokenOffPayment() {
  const { isReaderReady, payments } = usePaymentTerminal();
  // Later ones belong to guests who are here.
  const [brokenOff] = useState(() => ({
    bookingSince: useKioskStore.getState().bookingSince,
    secret: openPayment.read(),
  }));

  useEffect(() => {
    if (!isReaderReady || !brokenOff.bookingSince) return;
    const end = async () => {
      const secret = await brokenOff.secret;
      if (!secret || !(await payments.endPayment(secret))) return;
      // Nobody has paid, so nobody has to be warned.
      const { bookingSince, endBooking } = useKioskStore.getState();
      if (bookingSince === brokenOff.bookingSince) endBooking();
    };
    end().catch((error) => Datadog.addError(error));
  }, [isReaderReady, payments, brokenOff]);
}
