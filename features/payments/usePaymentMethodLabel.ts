import { useTranslation } from "@tarvik/i18n/useTranslation";

import { PaymentMethods } from "./paymentMethods";

/** What a way to pay is called; for a card that is the caller's text, mostly its last digits. */
export function usePaymentMethodLabel(brand: string | null | undefined, text?: string | null) {
  const { t } = useTranslation("payments");
  switch (brand) {
    case PaymentMethods.Paypal:
      return "PayPal";
    case PaymentMethods.ApplePay:
      return "Apple Pay";
    case PaymentMethods.GooglePay:
      return "Google Pay";
    case PaymentMethods.DirectPayment:
      return t("brands.paymentMethodsLabel.directPayment");
    default:
      return text ?? "";
  }
}
