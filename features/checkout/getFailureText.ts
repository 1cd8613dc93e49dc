import { CouponStatus } from "@/api/enums";
import { getBookingProblemText } from "@/features/booking";
import type { CheckoutError } from "@/features/payments";
import { appTranslator } from "@tarvik/i18n/appTranslator";
import { IgnorableError } from "@tarvik/utils/IgnorableError";
import { getQueryErrorMessage, isQueryError } from "@tarvik/utils/getQueryErrorMessage";
import { isInEnum } from "@tarvik/utils/isInEnum";

const CANCELLED = "Canceled";

/** The card itself was refused: only another one, or other details, can help. */
export function isCardRefused(error: unknown) {
  const { origin, declineCode, type } = (error ?? {}) as Partial<CheckoutError>;
  return origin === "stripe" && (Boolean(declineCode) || type === "card_error");
}

/** What a failed press means for the money, and what to do next; nothing where that is plain. */
export function getFailureText(
  error: unknown,
  getCouponErrorMessage: (status: string) => string | undefined,
): string | undefined {
  const { t } = appTranslator;
  if (error instanceof IgnorableError) return undefined;
  if (isQueryError(error)) {
    if (!error.response?.errors?.length) return t("customer:cmp.failedOverlay.noConnection");
    const code = getQueryErrorMessage(error).toUpperCase();
    return isInEnum(CouponStatus, code)
      ? getCouponErrorMessage(code)
      : t("customer:cmp.failedOverlay.havingSomeIssues");
  }
  const { origin, code, localizedMessage } = error as CheckoutError;
  if (isCardRefused(error)) {
    return [localizedMessage, t("customer:cmp.failedOverlay.cardRefused")]
      .filter(Boolean)
      .join(" ");
  }
  if (origin === "api") return t("customer:cmp.failedOverlay.notBooked");
  if (origin === "stripe") {
    return code === CANCELLED ? undefined : t("customer:cmp.failedOverlay.noConnection");
  }
  return getBookingProblemText(code) ?? t("customer:cmp.failedOverlay.havingSomeIssues");
}
