import { useReservationWithReviewQuery } from "@/api/hooks";
import { LinkedReview, SubmitReview } from "@/features/reviews";
import { nop } from "@tarvik/utils/nop";

/**
 * People who tap a star in a mail wait only for the review. So load its code and its booking
 * together, while the browser still prepares the page. One after another, each would cost a round
 * trip.
 */
export async function askForLinkedReview() {
  const { pathname, search } = window.location;
  if (!/\/submit-review\/?$/.test(pathname)) return;
  SubmitReview.preload();
  LinkedReview.preload();
  // If this fails, the search loads it when it opens.
  import("./ContextualModals").catch(nop);
  const id = new URLSearchParams(search).get("reservationId");
  if (id) await useReservationWithReviewQuery.prefetch({ id }, { staleTime: 0 });
}
