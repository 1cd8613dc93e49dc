import { splitFullName } from "@tarvik/utils/splitFullName";

import type { CheckoutError, ShippingContact } from "./checkoutError";
import type { PaymentMethod } from "./paymentMethods";
import type { BillingDetails, CardServiceError } from "./types";

export function parseStripeError(
  error: CardServiceError,
  paymentMethod: PaymentMethod,
): CheckoutError {
  return {
    origin: "stripe",
    paymentMethod,
    code: error.stripeErrorCode || error.code,
    declineCode: error.declineCode ?? undefined,
    message: error.message ?? "",
    localizedMessage: error.localizedMessage ?? undefined,
    type: error.type ?? undefined,
  };
}

/** The payer as a guest who books. */
export function formatStripeBillingDetails({
  billingDetails,
}: {
  billingDetails?: BillingDetails | null;
}): ShippingContact {
  const { name, email, phone, address } = billingDetails ?? {};
  const { firstName, lastName } = splitFullName(name ?? "");
  return { firstName, lastName, email: email ?? "", phone: phone ?? "", address: address ?? {} };
}
