import { CouponStatus } from "@/api/enums";
import { getBookingProblemText, getOpenBookingText } from "@/features/booking";
import { BANK_UNANSWERED, type CheckoutError } from "@/features/payments";
import { appTranslator } from "@tarvik/i18n/appTranslator";
import { IgnorableError } from "@tarvik/utils/IgnorableError";
import { getQueryErrorMessage, isQueryError } from "@tarvik/utils/getQueryErrorMessage";
import { isInEnum } from "@tarvik/utils/isInEnum";

/** What a failed press means for the money, and what to do next; nothing where that is plain. */
export function getFailureText(
  error: unknown,
  getCouponErrorMessage: (status: string) => string | undefined,
  openBooking?: { reservation?: object },
): string | undefined {
  const { t } = appTranslator;
  const getCouponText = (code: string) =>
    isInEnum(CouponStatus, code) ? getCouponErrorMessage(code) : undefined;
  if (error instanceof IgnorableError) return undefined;
  if (isQueryError(error)) {
    if (!error.response?.errors?.length) return t("customer:cmp.failedOverlay.noConnection");
    const reason = getCouponText(getQueryErrorMessage(error).toUpperCase());
    return reason ?? t("customer:cmp.failedOverlay.havingSomeIssues");
  }
  const { origin, code, type, message, localizedMessage, refusedBy } = error as CheckoutError;
  if (refusedBy === "customer") return undefined;
  if (code === BANK_UNANSWERED) {
    return openBooking
      ? getOpenBookingText(openBooking)
      : t("customer:cmp.failedOverlay.bankUnanswered");
  }
  if (refusedBy === "bank") {
    // Any other type's message is meant for developers.
    const reason = type === "card_error" && localizedMessage;
    // This card has paid nothing, but something else may have.
    const money = openBooking
      ? getOpenBookingText(openBooking)
      : t("customer:cmp.failedOverlay.cardRefused");
    return [reason, money].filter(Boolean).join(" ");
  }
  if (origin === "wallet") return t("customer:cmp.failedOverlay.walletFailed");
  if (origin === "braintree") return message || t("customer:cmp.failedOverlay.paypalFailed");
  if (origin === "api") {
    // With the same coupon the next press would fail as well.
    const reason = getCouponText(message.toUpperCase());
    return [reason, t("customer:cmp.failedOverlay.notBooked")].filter(Boolean).join("\n");
  }
  if (origin === "stripe") return t("customer:cmp.failedOverlay.noConnection");
  return getBookingProblemText(code) ?? t("customer:cmp.failedOverlay.havingSomeIssues");
}
