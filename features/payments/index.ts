export type {
  BillingAddress,
  CheckoutError,
  ConfirmPayment,
  Failure,
  FailureKind,
  ShippingContact,
} from "./checkoutError";
export { CardBrands } from "./cardBrands";
export { CardForm, type CardFormState } from "./CardForm";
export { CardFormHolderNameInput } from "./CardFormHolderNameInput";
export { CardIcon } from "./CardIcon";
export { useChargeStore } from "./chargeStore";
export { FormCardInput } from "./FormCardInput";
export { AddPaymentMethodScreen, PaymentMethodsScreen } from "./lazyParts";
export type { AddPaymentMethodConfig } from "./methods/AddPaymentMethodScreen";
export type { PaymentMethodsConfig } from "./methods/types";
export { PaymentKitProvider, usePayment } from "./PaymentKitProvider";
export { PaymentMethodButton } from "./PaymentMethodButton";
export { isNativePaymentMethod, type PaymentMethod, PaymentMethods } from "./paymentMethods";
export { PaymentPreferencesProvider, usePaymentPreferences } from "./PaymentPreferencesProvider";
export { PaymentProvider } from "./PaymentProvider";
export { PaypalVaultButton } from "./paypal/PaypalVaultButton";
export type { PaypalApproval } from "./paypal/types";
export { StripePaymentRequestButton, type WalletHandOff } from "./StripePaymentRequestButton";
export type { PaymentFacts } from "./types";
export { type ReadPayment, useReadPayment } from "./useReadPayment";
export { usePaymentMethodLabel } from "./usePaymentMethodLabel";
