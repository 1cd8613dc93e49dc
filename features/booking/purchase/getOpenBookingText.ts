import { appTranslator } from "@tarvik/i18n/appTranslator";

/** Tells somebody who is about to pay that an earlier booking may be paid already. */
export const getOpenBookingText = ({ reservation }: { reservation?: object }) =>
  appTranslator.t(
    reservation
      ? "customer:screens.checkout.openBooking"
      : "customer:cmp.failedOverlay.outcomeUnknown",
  );
