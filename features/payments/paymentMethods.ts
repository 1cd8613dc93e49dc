/**
 * The ways to pay. The values are stored, sent and compared as they stand. What each one has:
 * - here `PaymentKitProvider.tsx` says whether this build can take it, `usePaymentMethodLabel.ts` names
 *   it, `cardBrands.ts` and `cardDrawings.tsx` draw it
 * - in `features/booking/purchase` `paymentMethodRules.ts` offers it, `placeIntent.ts` sends it
 * - in `features/checkout` `PaymentSection.tsx` shows its fields, `usePay.ts` (`toWay`) and `press.ts`
 *   do what a press on "Pay" means; `side/ChoosePaymentMethodScreen.tsx` lists it once more
 * - `wayToPay` in `sandbox/server/reservations.ts` plays it, `ledger.ts` there gives the money back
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
