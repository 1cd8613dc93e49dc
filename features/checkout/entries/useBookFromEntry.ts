import type { ReservationSource } from "@/api/enums";
import { DATE_TIME_FORMAT, useStorageSpot } from "@/features/booking";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { storeNow } from "@tarvik/opening-hours/storeNow";

/** Opens the checkout for people who are at the store with their bags. */
export function useBookFromEntry() {
  const navigation = useMainNavigation();
  const store = useStorageSpot();
  const { params } = useRouteParams();
  return (reservationSource: ReservationSource, { withReferral = true } = {}) => {
    const { ref, referralCode, ...others } = params;
    navigation.navigate(AppRoute.Checkout, {
      ...(withReferral ? params : others),
      // If a partner's link names the whole stay, keep both dates. Otherwise the stay begins now.
      from: params.from && params.to ? params.from : storeNow(store).toFormat(DATE_TIME_FORMAT),
      // Lockers have no counter, so nobody "walks in": book them like any online booking.
      ...(store?.isLocker ? { utm_source: undefined } : { reservationSource }),
    });
  };
}
