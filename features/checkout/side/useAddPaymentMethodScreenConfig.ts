import { resolveReturnRoute } from "@/features/accounts";
import { useUser } from "@/features/customer";
import type { AddPaymentMethodConfig } from "@/features/payments";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useWhileFocused } from "@tarvik/navigation/useWhileFocused";

import { useSaveCard } from "../useSaveCard";

/** Where the card form leads to, both in the account's settings and during a booking. */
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
