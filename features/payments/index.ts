export type {
  BillingAddress,
  CheckoutError,
  ConfirmPayment,
  ShippingContact,
} from "./checkoutError";
export { CardBrands } from "./cardBrands";
export { CardForm, type CardFormState } from "./CardForm";
export { CardFormHolderNameInput } from "./CardFormHolderNameInput";
export { CardIcon } from "./CardIcon";
export { useChargeStore } from "./chargeStore";
export { FormCardInput } from "./FormCardInput";
export { PaymentKitProvider, usePayment } from "./PaymentKitProvider";
export { PaymentMethodButton } from "./PaymentMethodButton";
export { isNativePaymentMethod, type PaymentMethod, PaymentMethods } from "./paymentMethods";
export { PaymentPreferencesProvider, usePaymentPreferences } from "./PaymentPreferencesProvider";
export { PaymentProvider } from "./PaymentProvider";
export { StripePaymentRequestButton, type WalletHandOff } from "./StripePaymentRequestButton";
export { usePaymentMethodLabel } from "./usePaymentMethodLabel";
