import { appTranslator } from "@tarvik/i18n/appTranslator";
import { isInEnum } from "@tarvik/utils/isInEnum";

import { BookingProblem, COUPON_SPENT } from "./bookingErrors";

const texts = {
  [BookingProblem.EarlierTryUnpaid]: "customer:cmp.failedOverlay.earlierTryUnpaid",
  [BookingProblem.OutcomeUnknown]: "customer:cmp.failedOverlay.outcomeUnknown",
  [BookingProblem.OtherUnderWay]: "customer:cmp.failedOverlay.otherUnderWay",
  [BookingProblem.PriceChanged]: "customer:cmp.failedOverlay.priceChanged",
  [BookingProblem.RefundChanged]: "customer:cmp.failedOverlay.refundChanged",
  [BookingProblem.ReplacedStays]: "customer:cmp.failedOverlay.replacedStays",
  [COUPON_SPENT]: "customer:cmp.failedOverlay.couponSpent",
} as const;

/** Says what became of the money, which a general "an error occurred" would leave open. */
export function getBookingProblemText(reservationError: string | undefined) {
  return isInEnum({ ...BookingProblem, COUPON_SPENT }, reservationError)
    ? appTranslator.t(texts[reservationError])
    : undefined;
}

/** Tells somebody who is about to pay that an earlier booking may be paid already. */
export const getOpenBookingText = ({ reservation }: { reservation?: object }) =>
  appTranslator.t(
    reservation ? "customer:screens.checkout.openBooking" : texts[BookingProblem.OutcomeUnknown],
  );
