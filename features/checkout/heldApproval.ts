import type { BookingProblem } from "@/features/booking";
import type { CheckoutError, PaypalApproval } from "@/features/payments";

import type { WayToPay } from "./press";

/** An approval that a failed press has left for the next one: it can't be charged twice. */
export interface HeldApproval {
  approval: PaypalApproval;
  /** It was sent, and nobody knows whether it has arrived. */
  isSent: boolean;
}

// Only their types: the sandbox's stories run this in Node, where the booking feature's screens can't.
/** The problems after which nothing was sent, or nobody knows. */
const OUTCOME_UNKNOWN: BookingProblem = "booking_outcome_unknown";
const NOT_SENT: readonly string[] = [
  "other_booking_under_way",
  "price_changed",
  "refund_changed",
] satisfies BookingProblem[];

/** What is left of an approval after a press has failed. */
export function keepApproval(
  held: HeldApproval | undefined,
  way: WayToPay,
  { code = "", isSpent }: Partial<CheckoutError>,
): HeldApproval | undefined {
  const approval = way.kind === "paypal" ? way.approval : undefined;
  const isUnknown = code === OUTCOME_UNKNOWN;
  if (!approval || !(isUnknown || NOT_SENT.includes(code))) return undefined;
  // Refused again, it has served its purpose: only a new one pays from here on.
  if (isSpent && held?.isSent) return undefined;
  return { approval, isSent: isUnknown || held?.isSent === true };
}
