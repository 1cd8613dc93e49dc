import { Datadog } from "@tarvik/datadog/datadog";
import { forgetTurn, inTurn } from "@tarvik/utils/inTurn";
import { onNewWindow } from "@tarvik/utils/newWindow";
import { sleep } from "@tarvik/utils/sleep";

import { createBookingFlow } from "./bookingFlow";

/**
 * How long a press waits for another booking's payment to end. Payments only take longer if the
 * bank has a question for the customer.
 */
const PATIENCE_MS = 10_000;

/** The whole app shares this one, so that two screens can't book at the same time. */
export const bookingFlow = createBookingFlow({
  inTurn: (step) => inTurn("booking", PATIENCE_MS, step),
  sleep,
  now: Date.now,
  report: (error) => void Datadog.addError(error),
});

// All later bookings would wait for the payment that can't end.
onNewWindow(() => forgetTurn("booking"));
