import { splitFullName } from "@tarvik/utils/splitFullName";

import type { CheckoutError, FailureKind, ShippingContact } from "./checkoutError";
import type { PaymentMethod } from "./paymentMethods";
import {
  BANK_UNANSWERED,
  type BillingDetails,
  CANCELLED,
  type CardServiceError,
  CONNECTION_LOST,
  PAYMENT_OVER,
} from "./types";

/**
 * The customer answered the bank's question with no, or the answer failed. The card service reports
 * this as a faulty request, not as a card error.
 */
const BANK_CHECK_FAILED = /^(payment|setup)_intent_authentication_failure$/;

export function kindOf(error: CardServiceError): FailureKind {
  const { code, stripeErrorCode, declineCode, type } = error;
  if (code === CANCELLED) return "closed";
  if (type === "card_error" || declineCode || BANK_CHECK_FAILED.test(stripeErrorCode ?? ""))
    return "cardRefused";
  if (stripeErrorCode === BANK_UNANSWERED) return "bankUnanswered";
  if (stripeErrorCode === PAYMENT_OVER) return "paymentExpired";
  return type === CONNECTION_LOST ? "noConnection" : "ownFault";
}

export function parseStripeError(
  error: CardServiceError,
  paymentMethod: PaymentMethod,
): CheckoutError {
  return {
    kind: kindOf(error),
    origin: "stripe",
    paymentMethod,
    code: error.stripeErrorCode || error.code,
    declineCode: error.declineCode ?? undefined,
    message: error.message ?? "",
    localizedMessage: error.localizedMessage ?? undefined,
    type: error.type ?? undefined,
  };
}

/** Turns the payer's details into the contact of a guest who books. */
export function formatStripeBillingDetails({
  billingDetails,
}: {
  billingDetails?: BillingDetails | null;
}): ShippingContact {
  const { name, email, phone, address } = billingDetails ?? {};
  const { firstName, lastName } = splitFullName(name ?? "");
  return { firstName, lastName, email: email ?? "", phone: phone ?? "", address: address ?? {} };
}
