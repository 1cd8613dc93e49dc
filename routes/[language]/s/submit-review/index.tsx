import { LinkedReview } from "@/features/reviews";
import { SubmitReview } from "@/features/reviews/submit/SubmitReview";
import { withNextScreen } from "@tarvik/navigation/withNextScreen";

// The stars come before all that the search below them loads.
function loadReview() {
  LinkedReview.preload();
  return import("@/features/search/modals/ContextualModals");
}

export default withNextScreen(SubmitReview, loadReview);
