import type { Failure, PaypalApproval } from "@/features/payments";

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

/** Returns the approval if the next press may use it again. */
export function keepApproval(
  held: HeldApproval | undefined,
  chosen: ChosenPayment,
  { kind, spent }: Failure,
): HeldApproval | undefined {
  const approval = chosen.kind === "paypal" ? chosen.approval : undefined;
  if (!approval) return undefined;
  switch (kind) {
    case "outcomeUnknown":
      // If the approval was sent before, PayPal refuses it now as used. The customer has to approve
      // anew.
      return spent && held?.isSent ? undefined : { approval, isSent: true };
    case "otherUnderWay":
    case "priceChanged":
    case "refundChanged":
      // It hasn't been sent this time.
      return { approval, isSent: held?.isSent === true };
    default:
      return undefined;
  }
}
