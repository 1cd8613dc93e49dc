import type { PaymentMethod } from "./paymentMethods";

/** Why a booking or its payment failed. */
export interface CheckoutError {
  /** "wallet" means that the wallet's sheet failed before anything was paid. */
  origin: "api" | "frontend" | "stripe" | "braintree" | "wallet";
  paymentMethod: PaymentMethod;
  code?: string;
  /** The card issuer's reason. */
  declineCode?: string;
  message: string;
  /** In the device's language. */
  localizedMessage?: string;
  type?: string;
  /** Who refused the payment. Then no money was taken; after any other failure it may have been. */
  refusedBy?: "bank" | "customer";
  /** The card or approval was used before, so an earlier request with it may have arrived. */
  isSpent?: boolean;
  /** The id of the unpaid booking that holds the place, if this device can still pay it. */
  heldBy?: string;
}

/** The payer, as a wallet reports them. Guests book with these details. */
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

/** Confirms the payment to which the client secret belongs. */
export type ConfirmPayment = (clientSecret: string) => Promise<{ error: CheckoutError } | void>;
