import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";

import { useSubmitReview } from "./useSubmitReview";

/** Where the stars of a mail lead; it decides where to go on. */
export function SubmitReview() {
  useSubmitReview();
  return <ScreenLoader />;
}
