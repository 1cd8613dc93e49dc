import { useTranslation } from "@tarvik/i18n/useTranslation";

import { PaymentMethods } from "./paymentMethods";

/** The name of a payment method. For cards, the caller passes a text, mostly the last digits. */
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
