import { useEffect } from "react";

import { usePaymentMethods } from "@/features/booking";
import { PaymentMethods } from "@/features/payments";
import { Analytics } from "@tarvik/analytics/analytics";
import { OrderEvents } from "@tarvik/analytics/events";
import type { EventProperties } from "@tarvik/analytics/types";
import { useAuth } from "@tarvik/auth/useAuth";

const PAUSE_MS = 500;

let timer: ReturnType<typeof setTimeout> | undefined;

/** While the checkout loads, its pay button changes several times. Report only the last one. */
function trackSoon(properties: EventProperties) {
  clearTimeout(timer);
  timer = setTimeout(() => Analytics.track(OrderEvents.PaymentCTAShown, properties), PAUSE_MS);
}

/** Reports which pay button the customer sees. */
export function useTrackPaymentCTA({ enabled = true } = {}) {
  const { authenticated } = useAuth();
  const methods = usePaymentMethods();
  const { countSupportedPaymentMethodTypes: count, supportedPaymentMethods, loading } = methods;
  const cta = methods.selectedPaymentMethod?.type;
  const defaultMethod = methods.userDefaultBillingMethod;

  const onlyHasPaypalAlternative =
    count === 2 && Boolean(supportedPaymentMethods[PaymentMethods.Paypal]);
  const showPaypalOnCheckout = onlyHasPaypalAlternative && !authenticated;
  const showChoosePaymentMethodButton =
    count >= 2 && !defaultMethod && !showPaypalOnCheckout && cta !== PaymentMethods.DirectPayment;
  const defaultPaymentMethod = defaultMethod?.type ?? undefined;

  useEffect(() => {
    if (loading || !enabled) return;
    trackSoon({
      cta: cta ?? "add_card",
      showPaypalOnCheckout,
      onlyHasPaypalAlternative,
      showChoosePaymentMethodButton,
      countSupportedPaymentMethodTypes: count,
      defaultPaymentMethod,
    });
  }, [
    loading,
    enabled,
    cta,
    showPaypalOnCheckout,
    onlyHasPaypalAlternative,
    showChoosePaymentMethodButton,
    count,
    defaultPaymentMethod,
  ]);
}
