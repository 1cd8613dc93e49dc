import { CouponStatus } from "@/api/enums";
import type { CheckoutError, Failure, FailureKind, PaymentMethod } from "@/features/payments";
import { IgnorableError } from "@tarvik/utils/IgnorableError";
import {
  getQueryErrorMessage,
  isAnswered,
  isQueryError,
  LostRequestError,
} from "@tarvik/utils/getQueryErrorMessage";
import { isInEnum } from "@tarvik/utils/isInEnum";

import { StoreErrorMessage } from "../availability/storeErrorMessage";

/** The back end's refusal while it still processes the customer's last booking at the store. */
export const STILL_PROCESSING = "reservation_still_processing";
const NO_CREDITS = "insufficient_credits_to_place_reservation";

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

/** Sorts whatever a press on "Pay" can throw. */
export function toFailure(error: unknown): Failure {
  if (isFailure(error)) return error;
  const message = isQueryError(error) ? getQueryErrorMessage(error) : String(error);
  return { kind: getKind(error, message), message };
}

const isFailure = (error: unknown): error is Failure =>
  typeof error === "object" && error !== null && "kind" in error;

function getKind(error: unknown, message: string): FailureKind {
  if (error instanceof IgnorableError) return "closed";
  if (error instanceof LostRequestError) return "noConnection";
  if (!isQueryError(error) || !error.response) return "ownFault";
  // A gateway or a hotel's Wi-Fi has answered in the back end's place.
  if (!isAnswered(error)) return "noConnection";
  if (message === STILL_PROCESSING) return "stillProcessing";
  if (message === NO_CREDITS) return "noCredits";
  if (isInEnum(CouponStatus, message.toUpperCase())) return "couponRefused";
  return isInEnum(StoreErrorMessage, message) ? "unavailable" : "refused";
}

export function toCheckoutError(error: unknown, paymentMethod: PaymentMethod): CheckoutError {
  return { origin: "frontend", paymentMethod, ...toFailure(error) };
}
