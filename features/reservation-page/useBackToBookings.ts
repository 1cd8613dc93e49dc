import { useCallback } from "react";

import { useSharedReservation } from "@/features/reservation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";

/** Back from a booking's page. A link opens it with nothing below. */
export function useBackToBookings() {
  const navigation = useMainNavigation();
  const { isSharedReservation } = useSharedReservation();
  const { params } = useRouteParams<{ from?: string }>();
  // Below a new booking lies the store where it was made.
  const isNew = params.from === "booking";
  return useCallback(() => {
    if (isSharedReservation) navigation.reset({ routes: [{ name: AppRoute.Search }] });
    else if (navigation.canGoBack() && !isNew) navigation.goBack();
    else {
      navigation.reset({
        routes: [
          { name: AppRoute.Search },
          { name: AppRoute.Settings },
          { name: AppRoute.Reservations },
        ],
      });
    }
  }, [navigation, isSharedReservation, isNew]);
}
