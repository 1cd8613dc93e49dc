import type { CompleteReviewMutation } from "@/api/generated/types";
import { nop } from "@tarvik/utils/nop";

import { isSameChoice, type ReviewChoice } from "./reviewSaver";

interface MailedRating {
  choice: ReviewChoice;
  reply: Promise<CompleteReviewMutation>;
}

const underWay = new Map<string, MailedRating>();

/**
 * Remembers a rating that was tapped in a mail, because it may still be on its way to the back end
 * when the sheet opens.
 */
export function noteMailedRating(reviewId: string, rating: MailedRating) {
  underWay.set(reviewId, rating);
}

/**
 * Waits until the mail's rating has been saved, so that it can't arrive after a newer choice.
 * Returns the reply if there is nothing else to save.
 */
export async function awaitMailedRating(reviewId: string, choice: ReviewChoice) {
  const mailed = underWay.get(reviewId);
  if (!mailed) return undefined;
  underWay.delete(reviewId);
  const reply = await mailed.reply.catch(nop);
  return isSameChoice(mailed.choice, choice) ? reply : undefined;
}
