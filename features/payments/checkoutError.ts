import type { PaymentMethod } from "./paymentMethods";

/** All that can go wrong between a press on "Pay" and the booking's page. */
export type FailureKind =
  /** The customer has closed the payment or left the checkout: there is nothing to tell. */
  | "closed"
  /** The bank has refused the card or the customer's answer. No money was taken. */
  | "cardRefused"
  /** The customer has left the bank's question unanswered. No money was taken. */
  | "bankUnanswered"
  /** The payment was over before the confirmation came: it took too long, or was made before. */
  | "paymentExpired"
  /** The wallet's sheet has failed before anything was paid. */
  | "walletFailed"
  | "paypalFailed"
  /** A tablet's card reader or its service couldn't be reached before a card was read. */
  | "readerUnreachable"
  /** The payment at the card reader was cancelled earlier. The back end may not know yet. */
  | "readerEnded"
  /** No answer came, so money may have been taken. */
  | "noConnection"
  /** The back end has given the booking up, perhaps after its payment by card. */
  | "notBooked"
  | "couponRefused"
  /** The credits were spent elsewhere. */
  | "noCredits"
  /** The store can't take this stay. The page says why as soon as it has asked for the price. */
  | "unavailable"
  /** The back end still processes the customer's last booking at the store. */
  | "stillProcessing"
  /** The back end or PayPal has refused for a reason that only developers understand. */
  | "refused"
  /**
   * An earlier booking that was never paid still holds the place. Nothing was charged, and the back
   * end frees the place by itself after some minutes.
   */
  | "earlierTryUnpaid"
  /** Nobody can tell yet whether the booking was made. The confirmation mail will show it. */
  | "outcomeUnknown"
  /** Another booking is still being paid, perhaps in another tab. */
  | "otherUnderWay"
  /** The price has changed. The screen shows the new one, and nothing was charged. */
  | "priceChanged"
  /** The refund for the replaced booking has changed. It shows now, and nothing was charged. */
  | "refundChanged"
  /** The booking that this one was to replace can't be cancelled any more. Nothing was charged. */
  | "replacedStays"
  /** The app itself is to blame, or its settings. Monitoring must hear of it. */
  | "ownFault";

/** What screens need to know of a failure. */
export interface Failure {
  kind: FailureKind;
  /** For developers, except PayPal's own. */
  message: string;
  /** In the device's language. */
  localizedMessage?: string;
  /** The card service's own kind of error. */
  type?: string;
  /**
   * With "outcomeUnknown": this was used before, so an earlier request with it may have arrived.
   */
  spent?: "coupon" | "approval";
  /**
   * With "earlierTryUnpaid": the id of the booking that holds the place, if this device can still
   * pay it.
   */
  heldBy?: string;
}

/** Why a booking or its payment failed, as analytics and monitoring record it. */
export interface CheckoutError extends Failure {
  /** "wallet" means that the wallet's sheet failed before anything was paid. */
  origin: "api" | "frontend" | "stripe" | "braintree" | "wallet";
  paymentMethod: PaymentMethod;
  code?: string;
  /** The card issuer's reason. */
  declineCode?: string;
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
