import type { Reservation } from "@/features/booking";
import { useReservationManagement, useSharedReservation } from "@/features/reservation";
import { StayReview } from "@/features/reviews";

interface Props {
  reservation: Reservation;
  /** With the card that shows the review, or invites to write one. */
  hasCard: boolean;
  /** The stay was not over when the page was opened: its end asks for a review by itself. */
  wasLive: boolean;
  /** Somebody came here to write it. */
  opensAtOnce: boolean;
  /** Something else is open above the page. */
  isCovered?: boolean;
}

/** How the stay was: for whoever booked it, once the bags are back. */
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
