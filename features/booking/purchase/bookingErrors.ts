import type { CheckoutError, PaymentMethod } from "@/features/payments";
import { IgnorableError } from "@tarvik/utils/IgnorableError";
import { getQueryErrorMessage, isQueryError } from "@tarvik/utils/getQueryErrorMessage";

/** The back end's refusal while it still processes the customer's last booking at the store. */
export const STILL_PROCESSING = "reservation_still_processing";

/** Failures that the app itself finds, with codes like the back end's. */
export const BookingProblem = {
  /**
   * An earlier booking that was never paid still holds the place. Nothing was charged, and the back
   * end frees the place by itself after some minutes.
   */
  EarlierTryUnpaid: "earlier_booking_unpaid",
  /** Nobody can tell yet whether the booking was made. The confirmation mail will show it. */
  OutcomeUnknown: "booking_outcome_unknown",
  /** Another booking is still being paid, perhaps in another tab. */
  OtherUnderWay: "other_booking_under_way",
  /** The price has changed. The screen shows the new one, and nothing was charged. */
  PriceChanged: "price_changed",
  /** The refund for the replaced booking has changed. It shows now, and nothing was charged. */
  RefundChanged: "refund_changed",
  /** The booking that this one was to replace can't be cancelled any more. Nothing was charged. */
  ReplacedStays: "replaced_booking_stays",
} as const;

/**
 * The message of an `OutcomeUnknown` whose promo code is used up: by an earlier booking, or by this
 * very one.
 */
export const COUPON_SPENT = "coupon_perhaps_spent_by_this_booking";

export type BookingProblem = (typeof BookingProblem)[keyof typeof BookingProblem];

/** The customer pressed while the price was still loading. The buttons show that already. */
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

/** "Request timeout" and "too many requests" don't judge the request itself. */
const TRY_LATER = [408, 429];

/**
 * Whether the back end itself has refused, so that surely nothing was booked. After a lost reply, a
 * gateway's error page or a crash, the booking may exist all the same.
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
