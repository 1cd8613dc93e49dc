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

/** The customer's earlier booking that is cancelled once this one is confirmed. */
export function useReplacedByThis() {
  const store = useStorageSpot();
  const { replaces } = useRouteParams().params;
  const offer = useReplacedBooking.useOffer();
  const isForThis = offer?.newStoreId === store?.id && offer?.replaced.id === replaces;
  return isForThis ? offer?.replaced : undefined;
}

/** The longest time that a sign-in may take until the customer is back. */
const SIGN_IN_MS = 15 * 60_000;

const awaitUntil = (awaitedUntil: number | undefined) =>
  useReplacedBooking.setState(({ offer }) => ({ offer: offer && { ...offer, awaitedUntil } }));

/**
 * Keeps the offer to replace the old booking while the customer signs in. After that, a new
 * checkout opens.
 */
export const keepReplacedForSignIn = () => awaitUntil(Date.now() + SIGN_IN_MS);

let openCheckouts = 0;

/** Withdraws the offer when the customer leaves the checkout: their old booking stays. */
export function useForgetReplaced() {
  useEffect(() => {
    openCheckouts++;
    const getEnd = () => useReplacedBooking.getState().offer?.awaitedUntil;
    const forget = () => useReplacedBooking.setState({ offer: undefined });
    if (Date.now() > (getEnd() ?? Infinity)) forget();
    else awaitUntil(undefined);
    return () => {
      openCheckouts--;
      // On phones, a checkout that takes this one's place opens before this one closes.
      if (openCheckouts === 0 && !getEnd()) forget();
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

/**
 * Tells guests that their refund became credits in an account. If they don't sign in, they pay the
 * full price.
 */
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
        // Replace this checkout: signing in opens a new one. If the customer went back from there
        // to this one, they might pay again.
        navigation.replace({
          pathname: AppRoute.BookingLogin,
          params: { ...params, requestForEmail: email, returnRoute: AppRoute.Checkout },
        })
      }
      message={t("screens.checkout.creditsElsewhere", { email })}
    />
  );
}
