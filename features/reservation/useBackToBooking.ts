import { useCallback } from "react";

import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";

/**
 * Goes back from a screen that a booking's page opens. If a link has opened the screen, there is
 * nothing below it. Then the booking's page replaces it, so that "back" from there doesn't lead
 * here again.
 */
export function useBackToBooking() {
  const navigation = useMainNavigation();
  const { params } = useRouteParams();
  const fallback = useCallback(
    () => navigation.replace({ pathname: AppRoute.Confirmation, params }),
    [navigation, params],
  );
  return useGoBack({ fallback });
}
