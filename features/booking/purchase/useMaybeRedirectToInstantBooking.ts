import { ReservationSource } from "@/api/enums";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";

/** The sources of links on a store's sign and in a partner's app. */
const INSTANT_SOURCES = ["store_sign", "partner_app"];

/** People with these sources come from the instant booking screen, and mustn't return there. */
const INSTANT_BOOKINGS: unknown[] = [ReservationSource.WalkIn, ReservationSource.PartnerAcquired];

export function isInstantVisit({ utm_source, reservationSource }: Record<string, unknown>) {
  return (
    typeof utm_source === "string" &&
    INSTANT_SOURCES.includes(utm_source.toLowerCase()) &&
    !INSTANT_BOOKINGS.includes(reservationSource)
  );
}

/**
 * Opens the instant booking screen for people who have scanned the store's sign, whichever page the
 * link names.
 */
export function useMaybeRedirectToInstantBooking() {
  const { params } = useRouteParams();
  const navigation = useMainNavigation();
  const isInstant = isInstantVisit(params);

  useScreenFocusEffect(() => {
    if (isInstant) navigation.replace({ pathname: AppRoute.InstantBooking, params });
    // Do this once. The parameters change while the screen closes, and mustn't open it again.
  }, [isInstant]);
}
