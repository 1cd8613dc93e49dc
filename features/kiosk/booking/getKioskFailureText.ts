import { CouponStatus } from "@/api/enums";
import { BookingProblem } from "@/features/booking";
import { getFailureText } from "@/features/checkout";
import type { CheckoutError } from "@/features/payments";
import { appTranslator } from "@tarvik/i18n/appTranslator";
import { getQueryErrorMessage, isAnswered, isQueryError } from "@tarvik/utils/getQueryErrorMessage";
import { isInEnum } from "@tarvik/utils/isInEnum";

import { ReaderProblem } from "../reader/readerPayments";

const texts = {
  [ReaderProblem.Unreachable]: "customer:kiosk.steps.personalInfo.readerUnreachable",
  [ReaderProblem.Ended]: "customer:kiosk.failure.earlierTryUnpaid",
  [BookingProblem.EarlierTryUnpaid]: "customer:kiosk.failure.earlierTryUnpaid",
  [BookingProblem.OutcomeUnknown]: "customer:kiosk.failure.outcomeUnknown",
  [BookingProblem.OtherUnderWay]: "customer:kiosk.failure.busy",
} as const;

const isKnown = (code: string): code is keyof typeof texts => code in texts;

function isOffline(error: unknown) {
  if (isQueryError(error)) return !isAnswered(error);
  return (error as CheckoutError).type === "api_connection_error";
}

/**
 * Says what a failure means for the guest's money, and what to do next. The checkout's own words
 * send people to other stores or to their network's settings; at a counter, staff can help.
 */
export function getKioskFailureText(
  error: unknown,
  getCouponErrorMessage: (status: string) => string | undefined,
) {
  const { t } = appTranslator;
  const { code = "", refusedBy } = error as CheckoutError;
  if (isKnown(code)) return t(texts[code]);
  if (refusedBy) return getFailureText(error, getCouponErrorMessage);
  if (isOffline(error)) return t("customer:kiosk.failure.noConnection");
  const status = getQueryErrorMessage(error as CheckoutError).toUpperCase();
  // Name the coupon's fault: with the same coupon, the next press would fail, too.
  const reason = isInEnum(CouponStatus, status) ? getCouponErrorMessage(status) : undefined;
  return [reason, t("customer:kiosk.failure.notBooked")].filter(Boolean).join("\n");
}
