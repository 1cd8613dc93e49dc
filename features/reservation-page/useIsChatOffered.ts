import type { Reservation } from "@/features/booking";
import { isBookingChatEnabled, useSharedReservation } from "@/features/reservation";
import { Feature } from "@tarvik/config/keys";
import { useIsFeatureEnabled } from "@tarvik/flags/useIsFeatureEnabled";

/** Whether the customer can write to the store. Lockers, for example, have nobody who answers. */
export function useIsChatOffered(reservation: Reservation) {
  const isChatOn = useIsFeatureEnabled(Feature.Sendbird);
  const { isSharedReservation } = useSharedReservation();
  return Boolean(
    reservation.store?.chatEnabled &&
    isChatOn &&
    !isSharedReservation &&
    isBookingChatEnabled(reservation),
  );
}
