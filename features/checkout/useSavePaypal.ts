import { useSetupPaypalMutation } from "@/api/hooks";
import {
  isPaypalAgreement,
  trackPaymentInfoEntered,
  trackPaymentInfoEnteredFailed,
} from "@/features/booking";
import type { useUser } from "@/features/customer";
import { PaymentMethods } from "@/features/payments";
import { getQueryErrorMessage, isQueryError } from "@tarvik/utils/getQueryErrorMessage";

import { saveAgreement } from "./saveAgreement";

const payment_method = PaymentMethods.Paypal;

/** Saves PayPal's approval in the customer's account. */
export function useSavePaypal(loadProfile: ReturnType<typeof useUser>["loadUserProfile"]) {
  const setupPaypal = useSetupPaypalMutation().mutateAsync;

  return async (paypalPaymentMethodNonce: string) => {
    try {
      await saveAgreement({
        setUp: () => setupPaypal({ input: { paypalPaymentMethodNonce } }),
        loadAgreement: async () =>
          (await loadProfile())?.billingInformation.availableCards.some(isPaypalAgreement) ?? false,
      });
      trackPaymentInfoEntered({ payment_method });
    } catch (error) {
      const errorMessage = isQueryError(error) ? getQueryErrorMessage(error) : String(error);
      trackPaymentInfoEnteredFailed({ payment_method, errorCode: "api_error", errorMessage });
      throw error;
    }
  };
}
