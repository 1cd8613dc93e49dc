import { useState } from "react";

import { type PaymentMethodEntry, usePaymentMethods } from "@/features/booking";
import { usePayment } from "@/features/payments";

import { useIsOverdue } from "./useIsOverdue";

const WALLET_MS = 2000;

/** Google Pay, a saved card, or (nothing selected) a card that is still to be entered. */
export function usePaymentChoice() {
  const methods = usePaymentMethods();
  const { nativePaymentMethods, creditCards, selectedPaymentMethod } = methods;
  const { supportedPaymentMethods } = usePayment().payment;
  const [isNewCard, setIsNewCard] = useState(false);

  const isWalletAwaited = supportedPaymentMethods.googlePay === undefined;
  const isWalletOverdue = useIsOverdue(isWalletAwaited, WALLET_MS);
  const isLoading = methods.loading || (isWalletAwaited && !isWalletOverdue);
  // Later loads happen while a card stands in the form, which would lose it.
  const [wasReady, setWasReady] = useState(false);
  if (!wasReady && !isLoading) setWasReady(true);

  const options = [...nativePaymentMethods, ...creditCards];
  const preferred = options.find(({ id }) => id === selectedPaymentMethod?.id) ?? creditCards[0];
  return {
    options,
    selected: isNewCard ? undefined : preferred,
    isReady: wasReady,
    select(entry: PaymentMethodEntry | undefined) {
      setIsNewCard(!entry);
      if (entry) methods.setPreferredPaymentMethodType(entry.id);
    },
  };
}

export type PaymentChoice = ReturnType<typeof usePaymentChoice>;
