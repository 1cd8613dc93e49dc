import { useQueryClient } from "@tanstack/react-query";
import { useCallback, useEffect, useRef } from "react";

import { useGeneratePaymentMethodSetupIntentMutation } from "@/api/hooks";
import {
  isPaypalAgreement,
  trackPaymentInfoEntered,
  trackPaymentInfoEnteredFailed,
  usePaymentMethods,
} from "@/features/booking";
import { useUser } from "@/features/customer";
import { type CheckoutError, PaymentMethods, usePayment } from "@/features/payments";
import { Datadog } from "@tarvik/datadog/datadog";
import { getQueryErrorMessage, isQueryError } from "@tarvik/utils/getQueryErrorMessage";
import { sleep } from "@tarvik/utils/sleep";
import { splitFullName } from "@tarvik/utils/splitFullName";

import { saveCard } from "./saveCard";

const payment_method = PaymentMethods.Card;

/**
 * Saves the card in the card field to the account that is signed in by then. Returns the card's id.
 */
export function useSaveCard() {
  const { user, updateUser, loadUserProfile } = useUser();
  const { creditCards } = usePaymentMethods();
  const { confirmCardSetup } = usePayment();
  const generateSetupIntent = useGeneratePaymentMethodSetupIntentMutation().mutateAsync;
  const queryClient = useQueryClient();

  const values = { user, updateUser, loadUserProfile, creditCards, confirmCardSetup };
  const latest = useRef(values);
  useEffect(() => {
    latest.current = values;
  });

  return useCallback(
    async (cardHolderName = "") => {
      try {
        const card = await saveCard({
          knownIds: latest.current.creditCards.map(({ id }) => id),
          async requestSetup() {
            const reply = await generateSetupIntent(undefined);
            return reply.generatePaymentMethodSetupIntent?.clientSecret ?? undefined;
          },
          confirmSetup: (secret) => latest.current.confirmCardSetup(secret),
          async loadCards() {
            const profile = await latest.current.loadUserProfile();
            const sources = profile?.billingInformation.availableCards ?? [];
            return sources.filter((source) => !isPaypalAgreement(source));
          },
          pause: sleep,
        });
        trackPaymentInfoEntered({ payment_method });
        nameUser(latest.current, cardHolderName);
        // The price may depend on the payment method.
        void queryClient.invalidateQueries({ queryKey: ["GeneratePriceQuote"] });
        return card;
      } catch (error) {
        trackPaymentInfoEnteredFailed({ payment_method, ...describe(error) });
        throw error;
      }
    },
    [generateSetupIntent, queryClient],
  );
}

function describe(error: unknown) {
  if (isQueryError(error)) {
    return { errorCode: "api_error", errorMessage: getQueryErrorMessage(error) };
  }
  const { code, message } = error as Partial<CheckoutError>;
  return { errorCode: code, errorMessage: message ?? "" };
}

/** If the account has no name yet, it gets the name on the card. */
function nameUser(
  { user, updateUser }: Pick<ReturnType<typeof useUser>, "user" | "updateUser">,
  cardHolderName: string,
) {
  if ((user.firstName && user.lastName) || !cardHolderName.trim()) return;
  const { firstName, lastName } = splitFullName(cardHolderName);
  updateUser({ firstName, lastName }).catch((error) => Datadog.addError(error));
}
