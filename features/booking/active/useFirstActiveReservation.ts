import { useFirstActiveReservationQuery } from "@/api/hooks";
import { useAuth } from "@tarvik/auth/useAuth";

/** The account's current booking, or else its next one. */
export function useFirstActiveReservation() {
  const { authenticated } = useAuth();
  const { data, isLoading } = useFirstActiveReservationQuery({}, { enabled: authenticated });
  const reservation = (authenticated && data?.user?.firstActiveReservation) || undefined;
  return {
    reservation,
    // Only true for the first load. Otherwise banners would disappear each time the screen opens.
    loading: isLoading,
    hasActiveReservation: Boolean(reservation),
  };
}
