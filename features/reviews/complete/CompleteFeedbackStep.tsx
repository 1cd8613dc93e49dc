import { isPositiveReview } from "../review";
import { useReview } from "../ReviewProvider";
import { CompleteNegativeReviewStep } from "./CompleteNegativeReviewStep";
import { CompletePositiveReviewStep } from "./CompletePositiveReviewStep";

/** Thanks for the review, and what follows from it. */
export function CompleteFeedbackStep() {
  const { review } = useReview();
  return isPositiveReview(review) ? <CompletePositiveReviewStep /> : <CompleteNegativeReviewStep />;
}
