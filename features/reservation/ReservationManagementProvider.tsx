import { type ReactNode, useEffect, useMemo } from "react";

import { useReservationNonces } from "@/api/nonces/useReservationNonces";
import { LoginWallScreen } from "@/features/accounts";
import { forgetKeptBooking, keepBooking, useUser } from "@/features/booking";
import { useAuth } from "@tarvik/auth/useAuth";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";

import { ReservationPending } from "./ReservationPending";
import { useReservation } from "./ReservationProvider";

interface Management {
  isLoading: boolean;
  /** Null while that is being worked out. */
  isReservationOwner: boolean | null;
}

const [ManagementContext, useReservationManagement] =
  createNonNullableContext<Management>("ReservationManagement");
export { useReservationManagement };

interface Props {
  /** Keeps everybody but the owner out. */
  requireAuth?: boolean;
  onGoBack?: () => void;
  children?: ReactNode;
}

/** Tells who manages the screen's reservation: its user, or who holds its nonce. */
export function ReservationManagementProvider({ requireAuth = false, onGoBack, children }: Props) {
  const isReservationOwner = useIsReservationOwner();
  const { reservation, keptAt } = useReservation();
  useEffect(() => {
    if (!reservation || keptAt) return;
    if (isReservationOwner) void keepBooking(reservation);
    // A link that was cut short had made its reader the owner until its key was refused.
    else if (isReservationOwner === false) void forgetKeptBooking(reservation.id);
  }, [isReservationOwner, reservation, keptAt]);
  const value = useMemo(
    () => ({ isLoading: isReservationOwner === null, isReservationOwner }),
    [isReservationOwner],
  );
  return (
    <ManagementContext value={value}>
      {!requireAuth || isReservationOwner ? (
        children
      ) : isReservationOwner === null ? (
        <ReservationPending onGoBack={onGoBack} />
      ) : (
        <LoginWallScreen />
      )}
    </ManagementContext>
  );
}

function useIsReservationOwner() {
  const { reservation } = useReservation();
  const { authenticated } = useAuth();
  const { user } = useUser();
  const { params } = useRouteParams<{ reservationNonce?: string }>();
  const { hasLoadedNonces, getNonce } = useReservationNonces();

  // Without the reservation or the profile, which a bad network keeps away, nobody is a stranger.
  if (!reservation || !hasLoadedNonces) return null;
  if (params.reservationNonce || getNonce(reservation.id)) return true;
  if (!authenticated) return false;
  return user.id ? user.id === reservation.userId : null;
}
