import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";

import { useSubmitReview } from "./useSubmitReview";

/** The stars in a mail lead here. This route decides on which page the review continues. */
export function SubmitReview() {
  useSubmitReview();
  return <ScreenLoader />;
}
