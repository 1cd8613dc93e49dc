import { RefundReason } from "@/api/enums";

export const MOST_CHARACTERS = 5000;

const enough: Partial<Record<RefundReason, number>> = {
  [RefundReason.Other]: 1,
  [RefundReason.PaidWithCashInstead]: 10,
};

/** Some reasons say little without a few words. */
export const needsFeedback = (reason: RefundReason) => enough[reason] !== undefined;

/** Blanks at both ends don't count. */
export const isFeedbackEnough = (reason: RefundReason, text: string) =>
  text.trim().length >= (enough[reason] ?? 0);
