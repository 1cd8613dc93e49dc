import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";

/**
 * For the screens behind a booking's page. Opened by a link they have nothing below them, and the
 * page takes their place: its own way back must not lead here again.
 */
export function useBackToBooking() {
  const navigation = useMainNavigation();
  const { params } = useRouteParams();
  return useGoBack({
    fallback: () => navigation.replace({ pathname: AppRoute.Confirmation, params }),
  });
}
