import type { BookingProblem } from "@/features/booking";
import type { CheckoutError, PaypalApproval } from "@/features/payments";

import type { ChosenPayment } from "./press";

/**
 * A PayPal approval that a failed press didn't use up. The next press sends it again: PayPal
 * charges an approval only once.
 */
export interface HeldApproval {
  approval: PaypalApproval;
  /** The approval was sent, but no answer came: it may have been charged. */
  isSent: boolean;
}

// These codes are written out here, because this file may only import types from the booking
// feature: the tests in the sandbox run it in Node, where that feature can't be loaded.

/** The approval was sent, but may not have arrived. */
export const OUTCOME_UNKNOWN: BookingProblem = "booking_outcome_unknown";
/** After these problems, the approval hasn't been sent. */
const NOT_SENT: readonly string[] = [
  "other_booking_under_way",
  "price_changed",
  "refund_changed",
] satisfies BookingProblem[];

/** Returns the approval if the next press may use it again. */
export function keepApproval(
  held: HeldApproval | undefined,
  chosen: ChosenPayment,
  { code = "", isSpent }: Partial<CheckoutError>,
): HeldApproval | undefined {
  const approval = chosen.kind === "paypal" ? chosen.approval : undefined;
  const isUnknown = code === OUTCOME_UNKNOWN;
  if (!approval || !(isUnknown || NOT_SENT.includes(code))) return undefined;
  // The approval was sent before, and PayPal refuses it now as used. The customer has to approve
  // anew.
  if (isSpent && held?.isSent) return undefined;
  return { approval, isSent: isUnknown || held?.isSent === true };
}
