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

/** So long may a sign-in take until it has led back. */
const SIGN_IN_MS = 15 * 60_000;

const awaitUntil = (awaitedUntil: number | undefined) =>
  useReplacedBooking.setState(({ offer }) => ({ offer: offer && { ...offer, awaitedUntil } }));

/** Who signs in on the way has read that the old booking goes, and comes back to a new checkout. */
export const keepReplacedForSignIn = () => awaitUntil(Date.now() + SIGN_IN_MS);

/** Who leaves the checkout keeps the old booking. */
export function useForgetReplaced() {
  useEffect(() => {
    const getEnd = () => useReplacedBooking.getState().offer?.awaitedUntil;
    const forget = () => useReplacedBooking.setState({ offer: undefined });
    if (Date.now() > (getEnd() ?? Infinity)) forget();
    else awaitUntil(undefined);
    return () => {
      if (!getEnd()) forget();
    };
  }, []);
}

export function ReplacedBookingNote() {
  const { t } = useTranslation();
  const replaced = useReplacedByThis();
  if (!replaced) return null;
  const { storeName: store, refund, currency } = replaced;
  const amount = formatStripeAmount(refund, currency);
  return <AlertBanner message={t("screens.checkout.replacedBooking", { store, amount })} />;
}
