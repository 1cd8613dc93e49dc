import { BookingProblem, getBookingProblemText } from "@/features/booking";
import { getFailureText } from "@/features/checkout";
import type { CheckoutError } from "@/features/payments";
import { appTranslator } from "@tarvik/i18n/appTranslator";

import { ReaderProblem } from "../reader/readerPayments";

/** Says what a failure means for the guest's money, and what to do next. */
export function getKioskFailureText(
  error: unknown,
  getCouponErrorMessage: (status: string) => string | undefined,
) {
  const { code } = error as CheckoutError;
  if (code === ReaderProblem.Unreachable) {
    return appTranslator.t("customer:kiosk.steps.personalInfo.readerUnreachable");
  }
  if (code === ReaderProblem.Ended) return getBookingProblemText(BookingProblem.EarlierTryUnpaid);
  return getFailureText(error, getCouponErrorMessage);
}
