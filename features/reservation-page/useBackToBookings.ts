import { useCallback } from "react";

import { useSharedReservation } from "@/features/reservation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";

/** Back from a booking's page. A link opens it with nothing below. */
export function useBackToBookings() {
  const navigation = useMainNavigation();
  const { isSharedReservation } = useSharedReservation();
  return useCallback(() => {
    if (isSharedReservation) navigation.reset({ routes: [{ name: AppRoute.Search }] });
    else if (navigation.canGoBack()) navigation.goBack();
    else {
      navigation.reset({
        routes: [
          { name: AppRoute.Search },
          { name: AppRoute.Settings },
          { name: AppRoute.Reservations },
        ],
      });
    }
  }, [navigation, isSharedReservation]);
}
