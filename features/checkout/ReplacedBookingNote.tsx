import { useEffect } from "react";
import { Pressable } from "react-native";

import { useReplacedBooking, useStorageSpot } from "@/features/booking";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useAuth } from "@tarvik/auth/useAuth";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";

/** The booking that goes as soon as this checkout's one is confirmed. */
export function useReplacedByThis() {
  const store = useStorageSpot();
  const { replaces } = useRouteParams().params;
  const offer = useReplacedBooking.useOffer();
  const isForThis = offer?.newStoreId === store?.id && offer?.replaced.id === replaces;
  return isForThis ? offer?.replaced : undefined;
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
  if (!replaced) return <CreditsElsewhereNote />;
  const { storeName: store, refund, isInCredits, currency } = replaced;
  const about = { store, amount: formatStripeAmount(refund, currency) };
  return (
    <AlertBanner
      message={
        refund === 0
          ? t("screens.checkout.replacedUnpaidBooking", { store })
          : isInCredits
            ? t("screens.checkout.replacedBookingForCredits", about)
            : t("screens.checkout.replacedBooking", about)
      }
    />
  );
}

/** A guest whose refund became credits has them in an account, and would pay in full without it. */
function CreditsElsewhereNote() {
  const { t } = useTranslation();
  const { authenticated } = useAuth();
  const store = useStorageSpot();
  const navigation = useMainNavigation();
  const { params } = useRouteParams();
  const creditsOf = useReplacedBooking.useCreditsOf();
  if (authenticated || !creditsOf || creditsOf.newStoreId !== store?.id) return null;
  const { email } = creditsOf;
  return (
    <AlertBanner
      as={Pressable}
      role="link"
      onPress={() =>
        // The way back opens the checkout anew: a second one below would invite to pay again.
        navigation.replace({
          pathname: AppRoute.BookingLogin,
          params: { ...params, requestForEmail: email, returnRoute: AppRoute.Checkout },
        })
      }
      message={t("screens.checkout.creditsElsewhere", { email })}
    />
  );
}
