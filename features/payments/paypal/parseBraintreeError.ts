import type { CheckoutError } from "../checkoutError";
import type { PaymentMethod } from "../paymentMethods";
import { CANCELLED } from "../types";
import type { BillingAgreementResult } from "./types";

export function parseBraintreeError(
  { code, message = "" }: NonNullable<BillingAgreementResult["error"]>,
  paymentMethod: PaymentMethod,
): CheckoutError {
  const kind = code === CANCELLED ? "closed" : "paypalFailed";
  return { kind, origin: "braintree", paymentMethod, code, message };
}
