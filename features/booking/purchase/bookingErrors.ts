import type { CheckoutError, PaymentMethod } from "@/features/payments";
import { IgnorableError } from "@tarvik/utils/IgnorableError";
import { getQueryErrorMessage, isQueryError } from "@tarvik/utils/getQueryErrorMessage";

/** The back end has a booking of this customer at this store in hand. */
export const STILL_PROCESSING = "reservation_still_processing";

/** Failures of the app's own making, worded like the back end's codes. */
export const BookingProblem = {
  /**
   * An earlier try, broken off before its payment, still holds the place. Nothing was charged,
   * and the back end gives the place up by itself after some minutes.
   */
  EarlierTryUnpaid: "earlier_booking_unpaid",
  /** Nobody can tell a guest whether a booking came about, but the confirmation mail will. */
  OutcomeUnknown: "booking_outcome_unknown",
  /** Another booking is still being paid, perhaps in another tab: one at a time. */
  OtherUnderWay: "other_booking_under_way",
  /** Not the price on screen any more. The new one shows; nothing was charged. */
  PriceChanged: "price_changed",
  /** For the booking that this one replaces. The new refund shows; nothing was charged. */
  RefundChanged: "refund_changed",
  /** The booking that this one was to replace can't be given up any more. Nothing was charged. */
  ReplacedStays: "replaced_booking_stays",
} as const;

export type BookingProblem = (typeof BookingProblem)[keyof typeof BookingProblem];

/** Pressed while the price of the basket was still on its way: the buttons show that already. */
export class PriceNotReadyError extends IgnorableError {
  constructor() {
    super("The price is still loading");
  }
}

/** The customer has left the checkout before the payment began. */
export class BookingLeftError extends IgnorableError {
  constructor() {
    super("The booking was left");
  }
}

interface Refusal {
  response: { status?: number; errors?: readonly { message: string }[] };
}

const hasResponse = (error: unknown): error is Refusal =>
  isQueryError(error) && Boolean(error.response);

/** "Request timeout" and "too many requests" say nothing about what was asked. */
const TRY_LATER = [408, 429];

/**
 * Whether the back end itself has said no, so that surely nothing was booked. A lost reply, a
 * gateway's page or a crash on the way says nothing about it.
 */
export function isRefusal(error: unknown) {
  if (!hasResponse(error)) return false;
  const { status = 0, errors } = error.response;
  if (errors?.length) return errors.every(({ message }) => /^[a-z][a-z0-9_]*$/.test(message));
  return status >= 400 && status < 500 && !TRY_LATER.includes(status);
}

export function toCheckoutError(error: unknown, paymentMethod: PaymentMethod): CheckoutError {
  if (isQueryError(error)) {
    return { origin: "frontend", message: getQueryErrorMessage(error), paymentMethod };
  }
  return error as CheckoutError;
}
