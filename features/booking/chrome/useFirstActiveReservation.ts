import { ReservationStatus } from "@/api/enums";
import { useFirstActiveReservationQuery, useGetReservationQuery } from "@/api/hooks";
import { useReservationNonces } from "@/api/nonces/useReservationNonces";
import { useAuth } from "@tarvik/auth/useAuth";

interface Options {
  /** Only a booking at this store. A guest's is known by its store alone. */
  storeId?: string;
  enabled?: boolean;
}

/** The booking that is under way or comes next. */
export function useFirstActiveReservation({ storeId, enabled = true }: Options = {}) {
  const { authenticated } = useAuth();
  const { getReservationIdsForStore } = useReservationNonces();
  const account = useFirstActiveReservationQuery(
    { storeId },
    { enabled: enabled && authenticated },
  );
  const accounts = authenticated ? account.data?.user?.firstActiveReservation : undefined;

  const [id, ...others] = storeId ? getReservationIdsForStore(storeId) : [];
  // Of several, nobody can tell which one is meant.
  const isKnown = id !== undefined && others.length === 0;
  const guest = useGetReservationQuery(
    { id: id ?? "" },
    { enabled: enabled && isKnown && !accounts && !account.isLoading },
  );
  const found = guest.data?.reservation;
  // Bags that were collected at noon don't keep anybody from bringing others at two.
  const isActive = found?.status === ReservationStatus.Confirmed && !found.checkedOutAt;
  const guests = isKnown && isActive ? found : undefined;

  const reservation = (enabled && (accounts ?? guests)) || undefined;
  return {
    reservation,
    // A later look keeps what was found: banners don't come and go at each return.
    loading: account.isLoading || guest.isLoading,
    hasActiveReservation: Boolean(reservation),
  };
}
