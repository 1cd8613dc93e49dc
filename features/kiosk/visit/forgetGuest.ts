import type { QueryClient } from "@tanstack/react-query";

import { useBasket } from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { Config } from "@tarvik/config/config";
import { Datadog } from "@tarvik/datadog/datadog";
import type { RouteParams } from "@tarvik/navigation/useRouteParams";
import { applyLocale, detectLocale } from "@tarvik/rn-app/locale";

/** A basket of this moment: the tablet may have waited since yesterday. */
export function startBasket(params: RouteParams) {
  const initialValue = { useTarvikCredits: false, refusedCoupons: undefined };
  useBasket.getState().reset({ params, codes: {}, initialValue, userId: undefined });
}

/** All else that lives outside the guest's own screens and would greet the next one. */
export function forgetGuest(queryClient: QueryClient) {
  // Finished mutations hold name, address and nonce.
  queryClient.getMutationCache().clear();
  // Prices, and the codes that they were asked for with.
  queryClient.removeQueries({ type: "inactive" });
  const report = (error: unknown) => void Datadog.addError(error);
  Analytics.reset().catch(report);
  detectLocale(Config.locales).then(applyLocale).catch(report);
}
