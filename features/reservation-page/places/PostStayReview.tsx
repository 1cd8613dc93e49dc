import type { Reservation } from "@/features/booking";
import { useReservationManagement, useSharedReservation } from "@/features/reservation";
import { StayReview } from "@/features/reviews";

interface Props {
  reservation: Reservation;
  /** Also show the card with the review, or with the invitation to write one. */
  hasCard: boolean;
  /**
   * The stay wasn't over when the page was opened. The app asks for a review as soon as it ends.
   */
  wasLive: boolean;
  /** The customer came here to write the review. */
  opensAtOnce: boolean;
  /** Something else is open above the page. */
  isCovered?: boolean;
}

/** Asks the person who booked how the stay was, once the bags are back. */
export function PostStayReview({ reservation, isCovered = false, ...props }: Props) {
  const { isReservationOwner } = useReservationManagement();
  const { isSharedReservation } = useSharedReservation();
  const isOver = Boolean(reservation.checkedOutAt && reservation.review?.id);
  if (!isOver || !isReservationOwner || isSharedReservation) return null;
  return (
    <StayReview
      hasCard={props.hasCard}
      isCovered={isCovered}
      opensByItself={props.wasLive || props.opensAtOnce}
      reservationId={reservation.id}
    />
  );
}
