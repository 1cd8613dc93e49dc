/**
 * The ways to pay. The values are stored, sent and compared as they stand.
 * `features/README.md` lists what a new one needs.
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
