import { useReservationWithReviewQuery } from "@/api/hooks";
import { LinkedReview, SubmitReview } from "@/features/reviews";
import { nop } from "@tarvik/utils/nop";

/**
 * Who has tapped a star in a mail waits for the review alone. Its code and its booking come side by
 * side while the browser still prepares the page: one after another, each costs a round trip.
 */
export async function askForLinkedReview() {
  const { pathname, search } = window.location;
  if (!/\/submit-review\/?$/.test(pathname)) return;
  SubmitReview.preload();
  LinkedReview.preload();
  // Lost, it is asked for again when the search opens.
  import("./ContextualModals").catch(nop);
  const id = new URLSearchParams(search).get("reservationId");
  if (id) await useReservationWithReviewQuery.prefetch({ id }, { staleTime: 0 });
}
