import { RefundPolicy, type RefundReason } from "@/api/enums";
import type { RefundBreakdownQuery, RefundBreakdownQueryVariables } from "@/api/generated/types";

import { refundOf } from "./refundPlan";
import type { ReplacedBooking } from "./replacedBooking";

export interface RefundSdk {
  RefundBreakdown: (variables: RefundBreakdownQueryVariables) => Promise<RefundBreakdownQuery>;
}

/** The old booking is given up the way it was paid. */
export const preferredPolicy = RefundPolicy.RefundSamePaymentMethod;

/** What comes back for a booking that another one replaces, at this moment. */
export async function askReplacedRefund(
  sdk: RefundSdk,
  { id, reason }: { id: string; reason: RefundReason },
) {
  const { refundBreakdown } = await sdk.RefundBreakdown({ id, reason, preferredPolicy });
  const { money, credits } = refundOf(refundBreakdown ?? {});
  return {
    refund: money + credits,
    isInCredits: credits > 0 && money === 0,
    currency: refundBreakdown?.currency,
  };
}

type Refund = Pick<ReplacedBooking, "refund" | "isInCredits">;

/** Money that was promised is not to come back as credits. */
export const isSameRefund = (a: Refund, b: Refund) =>
  a.refund === b.refund && Boolean(a.isInCredits) === Boolean(b.isInCredits);
