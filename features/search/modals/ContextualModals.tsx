import { useEffect } from "react";

import { useBasket } from "@/features/booking";
import { useBookAgain } from "@/features/reviews";
import { Config } from "@tarvik/config/config";
import { isConsentRequired } from "@tarvik/consent/euTest";
import { useCookiePreferences } from "@tarvik/consent/useCookiePreferences";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";

import { useSearch } from "../state/searchContext";
import { BookAgainModal } from "./BookAgainModal";
import { GeolocationPromptModal } from "./GeolocationPromptModal";
import { ReferralCodeReceivedModal } from "./ReferralCodeReceivedModal";
import { ReviewModal } from "./ReviewModal";
import { useGeolocationPromptModal } from "./useGeolocationPromptModal";
import { useReferralModal } from "./useReferralModal";

/**
 * What the search opens by itself, one after the other; in browsers only once the question about
 * cookies is answered. Over another screen it could not be closed: its route isn't the current one.
 */
export function ContextualModals() {
  const preferences = useCookiePreferences.usePreferences();
  const { params } = useRouteParams<{ reservationId?: string }>();
  const bookAgain = useBookAgainModal();
  const referral = useReferralModal();
  const { selectedStore } = useSearch();
  const isFocused = useIsScreenFocused();

  if (params.reservationId) {
    // Where the law wants no question, a review needn't wait for the code that would ask it.
    const mayOpen = Boolean(preferences) || !isConsentRequired();
    return mayOpen && isFocused && <ReviewModal reservationId={String(params.reservationId)} />;
  }
  // Nothing slides over a store that somebody is reading.
  if (!preferences || selectedStore) return null;
  return (
    <>
      <BookAgainModal {...bookAgain} />
      <ReferralCodeReceivedModal
        {...referral}
        visible={referral.visible && isFocused && !bookAgain.visible}
      />
      {!bookAgain.visible && !referral.visible && <GeolocationPrompt />}
    </>
  );
}

/** Counts as opened only once nothing else is. */
function GeolocationPrompt() {
  return <GeolocationPromptModal {...useGeolocationPromptModal()} />;
}

/** A coupon that is in the basket already may be worth more. */
function useBookAgainModal() {
  const isOffered = useBookAgain.useIsOffered();
  const hasCoupon = useBasket(({ basket }) => basket.couponCode !== "");
  const isFocused = useIsScreenFocused();
  const forget = () => useBookAgain.setState({ isOffered: false });
  const isMoot = isOffered && hasCoupon;
  useEffect(() => {
    if (isMoot) forget();
  }, [isMoot]);
  return {
    visible: isOffered && isFocused && !hasCoupon && Config.bookAgainCoupon !== "",
    onDismiss: forget,
  };
}
