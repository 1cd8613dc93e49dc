import type { CompleteReviewMutation } from "@/api/generated/types";
import { nop } from "@tarvik/utils/nop";

import { isSameChoice, type ReviewChoice } from "./reviewSaver";

interface MailedRating {
  choice: ReviewChoice;
  reply: Promise<CompleteReviewMutation>;
}

const underWay = new Map<string, MailedRating>();

/** The rating of a mail is on its way already when the sheet opens. */
export function noteMailedRating(reviewId: string, rating: MailedRating) {
  underWay.set(reviewId, rating);
}

/**
 * The reply to the mail's rating, if that is all there is to save. A later choice only waits for it:
 * the older one must not arrive last.
 */
export async function awaitMailedRating(reviewId: string, choice: ReviewChoice) {
  const mailed = underWay.get(reviewId);
  if (!mailed) return undefined;
  underWay.delete(reviewId);
  const reply = await mailed.reply.catch(nop);
  return isSameChoice(mailed.choice, choice) ? reply : undefined;
}
