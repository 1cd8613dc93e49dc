import { resolveReturnRoute } from "@/features/accounts";
import { useUser } from "@/features/booking";
import type { AddPaymentMethodConfig } from "@/features/payments";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useWhileFocused } from "@tarvik/navigation/useWhileFocused";

import { useSaveCard } from "../useSaveCard";

/** The entry of a card, in the account's area and on the way to a payment. */
export function useAddPaymentMethodScreenConfig() {
  const navigation = useMainNavigation();
  const { returnRoute, ...params } = useRouteParams().params;

  const onGoBack = useWhileFocused(() => {
    const target = resolveReturnRoute(returnRoute, params);
    if (target) {
      navigation.returnTo(target.pathname, { ...params, ...target.params });
    } else if (navigation.canGoBack()) {
      navigation.goBack();
    } else if (params.locationId) {
      navigation.reset({
        routes: [
          { name: AppRoute.Search, params },
          { name: AppRoute.Checkout, params },
        ],
      });
    } else {
      navigation.reset({
        routes: [
          { name: AppRoute.Search },
          { name: AppRoute.Settings },
          { name: AppRoute.Credits },
        ],
      });
    }
  });

  const config: AddPaymentMethodConfig = {
    hooks: { useUser, useSaveCard },
    callbacks: { onPaymentInfoEntered: onGoBack },
  };
  return { config, onGoBack };
}
