import { LinkedReview, useBookAgain } from "@/features/reviews";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";

/** The review that the route's parameters ask for. Closing it removes them. */
export function ReviewModal({ reservationId }: { reservationId: string }) {
  const { setParams } = useMainNavigation();
  return (
    <LinkedReview
      key={reservationId}
      reservationId={reservationId}
      onEnd={(wasShown) => {
        if (wasShown) useBookAgain.setState({ isOffered: true });
        setParams({ reservationId: "", rating: "", source: "", token: "" });
      }}
    />
  );
}
