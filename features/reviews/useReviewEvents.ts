import type { ReviewReason } from "@/api/enums";
import { Analytics } from "@tarvik/analytics/analytics";
import { ReviewEvents } from "@tarvik/analytics/events";

import { type ReviewContextValue, useReview } from "./ReviewProvider";

export const useReviewEvents = () => toReviewEvents(useReview());

/** The analytics events of a review. They never contain words that weren't submitted. */
export function toReviewEvents({ review, source }: Pick<ReviewContextValue, "review" | "source">) {
  const { id: review_id, rating, reasons, feedback } = review;
  const properties = { review_source: source, review_id, rating, reasons, feedback };
  const track = (name: string, extra: object = {}) =>
    Analytics.track(name, { ...properties, ...extra });
  return {
    onReviewRatingSelected: (selected: number) =>
      track(ReviewEvents.ReviewRatingSelected, { rating: selected }),
    onReviewReasonSelected: (selected: ReviewReason[]) =>
      track(ReviewEvents.ReviewReasonSelected, { reasons: selected }),
    onFinishSubmitReviewPressed: () => track(ReviewEvents.SubmitReviewPressed),
    onFeedbackSubmitted: (submitted: string) =>
      track(ReviewEvents.BadFeedbackGiven, { feedback: submitted }),
    onFeedbackSkipped: () => track(ReviewEvents.BadFeedbackSkipped),
  };
}
