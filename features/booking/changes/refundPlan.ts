import type { RefundBreakdownQuery } from "@/api/generated/types";

export type RefundAnswer = NonNullable<RefundBreakdownQuery["refundBreakdown"]>;

/** In hundredths of the currency's unit. */
export interface Refund {
  money: number;
  credits: number;
}

export type PreferredPolicy = "REFUND_TO_CREDITS" | "REFUND_SAME_PAYMENT_METHOD";

/** One way to get the money back, and just what comes. */
export interface RefundWay extends Refund {
  preferredPolicy: PreferredPolicy;
}

export type RefundPlan =
  /** A person looks at it first; no amount is promised. */
  | { kind: "request" }
  | { kind: "nothing" }
  /** Credits first, where there is a choice. */
  | { kind: "refund"; ways: RefundWay[] };

export function refundOf({ breakdown }: Pick<RefundAnswer, "breakdown">): Refund {
  const sum = (isCredits: boolean) =>
    (breakdown ?? []).reduce(
      (total, entry) =>
        total + ((entry?.source === "CREDITS") === isCredits ? (entry?.amount ?? 0) : 0),
      0,
    );
  return { money: sum(false), credits: sum(true) };
}

/**
 * What the last question before a cancellation offers, by the back end's own answers: one for the
 * way that the booking was paid, one for credits. Its clock counts, never the device's.
 */
export function refundPlan(sameWay: RefundAnswer, asCredits: RefundAnswer): RefundPlan {
  if (sameWay.refundPolicy === "MANUAL_REFUND") return { kind: "request" };
  const back = refundOf(sameWay);
  if (sameWay.refundPolicy === "NO_REFUND" || back.money + back.credits === 0) {
    return { kind: "nothing" };
  }
  const toCredits: RefundWay = { preferredPolicy: "REFUND_TO_CREDITS", ...refundOf(asCredits) };
  const toSource: RefundWay = { preferredPolicy: "REFUND_SAME_PAYMENT_METHOD", ...back };
  // Paid with credits only, or too late for anything else.
  if (sameWay.refundPolicy === "REFUND_TO_CREDITS" || back.money === 0) {
    return { kind: "refund", ways: [toCredits] };
  }
  const hasChoice = back.credits === 0 && asCredits.refundPolicy === "REFUND_TO_CREDITS";
  return { kind: "refund", ways: hasChoice ? [toCredits, toSource] : [toSource] };
}
