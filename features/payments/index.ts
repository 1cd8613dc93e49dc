export type {
  BillingAddress,
  CheckoutError,
  ConfirmPayment,
  ShippingContact,
} from "./checkoutError";
export { useChargeStore } from "./chargeStore";
export { isNativePaymentMethod, type PaymentMethod, PaymentMethods } from "./paymentMethods";
export { PaymentPreferencesProvider, usePaymentPreferences } from "./PaymentPreferencesProvider";
