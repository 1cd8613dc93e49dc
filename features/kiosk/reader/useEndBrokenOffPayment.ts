import { useEffect, useState } from "react";

import { Datadog } from "@tarvik/datadog/datadog";
import { useKioskPayment, useKioskStore } from "@tarvik/kiosk/useKioskStore";

import { usePaymentTerminal } from "./PaymentTerminalProvider";

/**
 * A payment that was still open when the tablet broke off holds its booking's place: the same guest
 * could neither pay nor choose cash for minutes.
 */
export function useEndBrokenOffPayment() {
  const { isReaderReady, payments } = usePaymentTerminal();
  // Later ones belong to guests who are here.
  const [{ bookingSince }] = useState(useKioskStore.getState);
  const [{ secret }] = useState(useKioskPayment.getState);

  useEffect(() => {
    if (!isReaderReady || !secret) return;
    payments
      .endPayment(secret)
      .then((isUnpaid) => {
        const store = useKioskStore.getState();
        // Nobody has paid, so nobody has to be warned.
        if (isUnpaid && store.bookingSince === bookingSince) store.endBooking();
      })
      .catch((error) => Datadog.addError(error));
  }, [isReaderReady, payments, bookingSince, secret]);
}
