import { ReservationSource } from "@/api/enums";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";

/** Links on a store's sign, and in its partner's app. */
const INSTANT_SOURCES = ["store_sign", "partner_app"];

/** Bookings that come from the instant entry, and must not go back there. */
const INSTANT_BOOKINGS: unknown[] = [ReservationSource.WalkIn, ReservationSource.PartnerAcquired];

export function isInstantVisit({ utm_source, reservationSource }: Record<string, unknown>) {
  return (
    typeof utm_source === "string" &&
    INSTANT_SOURCES.includes(utm_source.toLowerCase()) &&
    !INSTANT_BOOKINGS.includes(reservationSource)
  );
}

/** Who stands before the store gets its short way in, whichever of its pages the link names. */
export function useMaybeRedirectToInstantBooking() {
  const { params } = useRouteParams();
  const navigation = useMainNavigation();
  const isInstant = isInstantVisit(params);

  useScreenFocusEffect(() => {
    if (isInstant) navigation.replace({ pathname: AppRoute.InstantBooking, params });
    // Once for a visit: parameters that change on the way out start no second one.
  }, [isInstant]);
}
