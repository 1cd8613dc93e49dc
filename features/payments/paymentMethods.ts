/**
 * The payment methods. Their values are stored on devices and sent to the back end, so don't change
 * them. `features/README.md` lists what a new one needs.
 */
export const PaymentMethods = {
  Card: "CARD",
  ApplePay: "applePay",
  Paypal: "paypal",
  GooglePay: "googlePay",
  DirectPayment: "directPayment",
  Reader: "stripeReader",
} as const;

export type PaymentMethod = (typeof PaymentMethods)[keyof typeof PaymentMethods];

/** Whether the platform's own wallet pays. */
export function isNativePaymentMethod(id = "") {
  return id === PaymentMethods.GooglePay || id === PaymentMethods.ApplePay;
}
