import { RefundReason } from "@/api/enums";

export const MOST_CHARACTERS = 5000;

const enough: Partial<Record<RefundReason, number>> = {
  [RefundReason.Other]: 1,
  [RefundReason.PaidWithCashInstead]: 10,
};

/** Whether the customer has to explain this reason in words. */
export const needsFeedback = (reason: RefundReason) => enough[reason] !== undefined;

/** Blanks at both ends don't count. */
export const isFeedbackEnough = (reason: RefundReason, text: string) =>
  text.trim().length >= (enough[reason] ?? 0);
