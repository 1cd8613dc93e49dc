import { useCallback } from "react";

import { Config } from "@tarvik/config/config";
import { FeatureFlag } from "@tarvik/config/keys";
import { useFeatureFlag } from "@tarvik/flags/useFeatureFlag";

import { getCardSdk } from "./cardService";
import { useChargeStore } from "./chargeStore";
import { usePaymentMaybe } from "./PaymentKitProvider";
import { toServiceSettings } from "./StripeProvider";
import type { PaymentFacts } from "./types";

/** Asks the card service about a payment. Rejects if the service can't be reached. */
export type ReadPayment = (clientSecret: string, currency?: string) => Promise<PaymentFacts>;

/** Works outside the checkout, too. */
export function useReadPayment(): ReadPayment {
  const readHere = usePaymentMaybe()?.readPayment;
  const [isOnBehalfOfEnabled] = useFeatureFlag(FeatureFlag.StripeCobrandedPayments);
  return useCallback(
    async (clientSecret, currency) => {
      // Use the checkout's own SDK if there is one. Setting it up for another account would clear
      // the card field.
      if (readHere) return readHere(clientSecret);
      const chargedIn = useChargeStore.getState().charge?.currency ?? currency;
      const settings = { ...Config.payment, isOnBehalfOfEnabled };
      const sdk = await getCardSdk(toServiceSettings(settings, chargedIn));
      return sdk.readPayment(clientSecret);
    },
    [readHere, isOnBehalfOfEnabled],
  );
}
