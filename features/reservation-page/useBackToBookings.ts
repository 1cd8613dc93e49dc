import { useCallback } from "react";

import { useSharedReservation } from "@/features/reservation";
import { routesToBookings } from "@/features/reservation-management";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";

/**
 * Goes back from a booking's page. If a link has opened the page, there is no screen below it, so
 * this opens the list.
 */
export function useBackToBookings() {
  const navigation = useMainNavigation();
  const { isSharedReservation } = useSharedReservation();
  return useCallback(() => {
    if (isSharedReservation) navigation.reset({ routes: [{ name: AppRoute.Search }] });
    else if (navigation.canGoBack()) navigation.goBack();
    else navigation.reset({ routes: routesToBookings() });
  }, [navigation, isSharedReservation]);
}
