import type { QueryClient } from "@tanstack/react-query";

import { useBasket } from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { Config } from "@tarvik/config/config";
import { Datadog } from "@tarvik/datadog/datadog";
import type { RouteParams } from "@tarvik/navigation/useRouteParams";
import { applyLocale, detectLocale } from "@tarvik/rn-app/locale";

/** Starts a new basket with today's dates: the tablet may have been idle since yesterday. */
export function startBasket(params: RouteParams) {
  const initialValue = { useTarvikCredits: false, refusedCoupons: undefined };
  useBasket.getState().reset({ params, codes: {}, initialValue, userId: undefined });
}

/** Deletes what is kept of a guest outside their screens, so that the next one doesn't see it. */
export function forgetGuest(queryClient: QueryClient) {
  // Finished requests hold the guest's name, address and payment nonce.
  queryClient.getMutationCache().clear();
  // Cached prices hold the promo codes that the guest entered.
  queryClient.removeQueries({ type: "inactive" });
  const report = (error: unknown) => void Datadog.addError(error);
  Analytics.reset().catch(report);
  detectLocale(Config.locales).then(applyLocale).catch(report);
}
