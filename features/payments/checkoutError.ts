import type { PaymentMethod } from "./paymentMethods";

/** Why a booking or its payment failed, whoever refused it. */
export interface CheckoutError {
  /** "wallet" is its own sheet, which has failed before anything could be paid. */
  origin: "api" | "frontend" | "stripe" | "braintree" | "wallet";
  paymentMethod: PaymentMethod;
  code?: string;
  /** The card issuer's reason. */
  declineCode?: string;
  message: string;
  /** In the device's language. */
  localizedMessage?: string;
  type?: string;
  /** Who has said no, so that nothing was taken. After any other failure money may have moved. */
  refusedBy?: "bank" | "customer";
  /** What was to pay has been used before: an earlier request with it may have arrived. */
  isSpent?: boolean;
  /** The unpaid booking that holds the place, where this device can still pay it. */
  heldBy?: string;
}

/** Who pays, as a wallet knows them: a guest books with it. */
export interface ShippingContact {
  firstName: string;
  lastName: string;
  email: string;
  phone?: string;
  address?: BillingAddress;
}

export interface BillingAddress {
  city?: string;
  country?: string;
  line1?: string;
  line2?: string;
  postalCode?: string;
  state?: string;
}

/** Confirms the payment that a secret stands for. */
export type ConfirmPayment = (clientSecret: string) => Promise<{ error: CheckoutError } | void>;
