import { useEffect } from "react";

import { useReplacedBooking, useStorageSpot } from "@/features/booking";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";

/** The booking that goes as soon as this checkout's one is confirmed. */
export function useReplacedByThis() {
  const store = useStorageSpot();
  const offer = useReplacedBooking.useOffer();
  return offer && offer.newStoreId === store?.id ? offer.replaced : undefined;
}

/** Who leaves the checkout keeps the old booking. */
export function useForgetReplaced() {
  useEffect(() => () => useReplacedBooking.setState({ offer: undefined }), []);
}

export function ReplacedBookingNote() {
  const { t } = useTranslation();
  const replaced = useReplacedByThis();
  if (!replaced) return null;
  const { storeName: store, refund, currency } = replaced;
  const amount = formatStripeAmount(refund, currency);
  return <AlertBanner message={t("screens.checkout.replacedBooking", { store, amount })} />;
}
