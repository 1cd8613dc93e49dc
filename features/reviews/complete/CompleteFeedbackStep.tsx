import { isPositiveReview } from "../review";
import { useReview } from "../ReviewProvider";
import { CompleteNegativeReviewStep } from "./CompleteNegativeReviewStep";
import { CompletePositiveReviewStep } from "./CompletePositiveReviewStep";

/** Thanks the customer, and offers what suits a good or a bad rating. */
export function CompleteFeedbackStep() {
  const { review } = useReview();
  return isPositiveReview(review) ? <CompletePositiveReviewStep /> : <CompleteNegativeReviewStep />;
}
