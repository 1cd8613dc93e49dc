import type { RefundBreakdownQuery } from "@/api/generated/types";

export type RefundAnswer = NonNullable<RefundBreakdownQuery["refundBreakdown"]>;

/** In hundredths of the currency's unit. */
export interface Refund {
  money: number;
  credits: number;
}

export type PreferredPolicy = "REFUND_TO_CREDITS" | "REFUND_SAME_PAYMENT_METHOD";

/** One way to get the refund, and how much it brings. */
export interface RefundWay extends Refund {
  preferredPolicy: PreferredPolicy;
}

export type RefundPlan =
  /** A person decides about the refund, so the app promises no amount. */
  | { kind: "request" }
  | { kind: "nothing" }
  /** The ways to choose from. If there are two, credits come first. */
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
 * Decides which refunds the app offers right before a cancellation. The back end has answered
 * twice: for a refund the way the booking was paid, and for one in credits. Only its answers count,
 * since the device's clock may be wrong.
 */
export function refundPlan(sameWay: RefundAnswer, asCredits: RefundAnswer): RefundPlan {
  if (sameWay.refundPolicy === "MANUAL_REFUND") return { kind: "request" };
  const back = refundOf(sameWay);
  if (sameWay.refundPolicy === "NO_REFUND" || back.money + back.credits === 0) {
    return { kind: "nothing" };
  }
  const toCredits: RefundWay = { preferredPolicy: "REFUND_TO_CREDITS", ...refundOf(asCredits) };
  const toSource: RefundWay = { preferredPolicy: "REFUND_SAME_PAYMENT_METHOD", ...back };
  // The booking was paid with credits only, or it's too late to get money back.
  if (sameWay.refundPolicy === "REFUND_TO_CREDITS" || back.money === 0) {
    return { kind: "refund", ways: [toCredits] };
  }
  const hasChoice = back.credits === 0 && asCredits.refundPolicy === "REFUND_TO_CREDITS";
  return { kind: "refund", ways: hasChoice ? [toCredits, toSource] : [toSource] };
}
