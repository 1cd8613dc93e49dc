import type { Reservation } from "@/features/booking";
import { isBookingChatEnabled, useSharedReservation } from "@/features/reservation";
import { Config } from "@tarvik/config/config";
import { Feature } from "@tarvik/config/keys";
import { useIsFeatureEnabled } from "@tarvik/flags/useIsFeatureEnabled";

/** Whether the customer can write to the store. Lockers, for example, have nobody who answers. */
export function useIsChatOffered(reservation: Reservation) {
  // On phones, the experiment service can switch the chat on, also where the build has no key for it.
  const isChatOn = useIsFeatureEnabled(Feature.Sendbird) && Config.sendbird.appId !== "";
  const { isSharedReservation } = useSharedReservation();
  return Boolean(
    reservation.store?.chatEnabled &&
    isChatOn &&
    !isSharedReservation &&
    isBookingChatEnabled(reservation),
  );
}
