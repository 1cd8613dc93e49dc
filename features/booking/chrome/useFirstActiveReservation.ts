import { useFirstActiveReservationQuery } from "@/api/hooks";
import { useAuth } from "@tarvik/auth/useAuth";

/** The account's booking that is under way or comes next. */
export function useFirstActiveReservation() {
  const { authenticated } = useAuth();
  const { data, isLoading } = useFirstActiveReservationQuery({}, { enabled: authenticated });
  const reservation = (authenticated && data?.user?.firstActiveReservation) || undefined;
  return {
    reservation,
    // A later look keeps what was found: banners don't come and go at each return.
    loading: isLoading,
    hasActiveReservation: Boolean(reservation),
  };
}
