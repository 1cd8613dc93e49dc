import { useContext, useMemo } from "react";

import { useUser } from "@/features/customer";
import { PaymentMethods, usePayment, usePaymentPreferences } from "@/features/payments";
import { CommonFeatureFlag } from "@tarvik/flags/commonFeatureFlag";
import { useFeatureFlag } from "@tarvik/flags/useFeatureFlag";

import { useStorageSpot } from "../storageSpot/StorageSpotProvider";
import { CheckoutContext } from "./checkoutContext";
import {
  canDeletePaymentMethod,
  isPaypalAgreement,
  listPaymentMethods,
  preselect,
  supportedAtStore,
} from "./paymentMethodRules";

/** Whether the customer may pay at the store's counter. */
export function useAcceptsDirectPayments(
  store: { acceptsDirectPayments?: boolean | null } | null | undefined,
) {
  const [isEnabled] = useFeatureFlag(CommonFeatureFlag.DirectPaymentsEnabled);
  return isEnabled && store?.acceptsDirectPayments === true;
}

/** The ways to pay that screens offer. */
export function usePaymentMethods(stripeReader = false) {
  const store = useStorageSpot();
  const acceptsDirectPayments = useAcceptsDirectPayments(store);
  // There is no checkout where people manage their saved cards.
  const isFree = useContext(CheckoutContext)?.isReservationFree ?? false;
  const { user, loading: isUserLoading } = useUser();
  const { payment } = usePayment();
  const preferences = usePaymentPreferences();

  const { supportedPaymentMethods: supported } = payment;
  const { availableCards, selectedCard } = user.billingInformation;
  const { paymentMethodType: preferred, loading, setPaymentMethodType } = preferences;
  const currency = store?.currency;

  return useMemo(() => {
    const supportedPaymentMethods = supportedAtStore({
      supported,
      currency,
      isFree,
      acceptsDirectPayments,
      hasReader: stripeReader,
    });
    // Without the card service's key, saved cards can't be charged either.
    const cards = supported[PaymentMethods.Card] ? availableCards : [];
    const methods = listPaymentMethods(supportedPaymentMethods, cards);
    const hasSetupPaypal = availableCards.some(isPaypalAgreement);
    return {
      ...methods,
      preferredPaymentMethodType: preferred ?? undefined,
      setPreferredPaymentMethodType: setPaymentMethodType,
      canDeletePaymentMethod: (id: string) => canDeletePaymentMethod(id, hasSetupPaypal),
      hasSetupPaypal,
      hasCreditCard: methods.creditCards.length > 0,
      selectedPaymentMethod: preselect({
        ...methods,
        preferred,
        defaultSourceId: selectedCard?.id,
      }),
      userDefaultBillingMethod: selectedCard,
      supportedPaymentMethods,
      countSupportedPaymentMethodTypes:
        Object.values(supportedPaymentMethods).filter(Boolean).length,
      loading: isUserLoading || loading,
    };
  }, [
    supported,
    currency,
    isFree,
    acceptsDirectPayments,
    stripeReader,
    availableCards,
    preferred,
    setPaymentMethodType,
    selectedCard,
    isUserLoading,
    loading,
  ]);
}
