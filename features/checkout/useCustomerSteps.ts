import { useEffect, useRef } from "react";

import { type CheckoutState, useUser } from "@/features/booking";
import type { CardFormState } from "@/features/payments";
import { useAuth } from "@tarvik/auth/useAuth";
import { getCurrentLocale } from "@tarvik/i18n/appTranslator";
import { getQueryErrorMessage, isQueryError } from "@tarvik/utils/getQueryErrorMessage";
import { IgnorableError } from "@tarvik/utils/IgnorableError";
import { splitFullName } from "@tarvik/utils/splitFullName";

import type { GuestEmail } from "./useGuestEmail";
import type { PaymentChoice } from "./usePaymentChoice";
import { useSaveCard } from "./useSaveCard";

interface CustomerForm {
  card: CardFormState | undefined;
  guest: GuestEmail;
  choice: PaymentChoice;
  onIncomplete: (part: "contact") => void;
  checkout: CheckoutState;
}

export const TAKEN = ["email has already been taken", "user_already_registered"];

/** What a press has to do and to know of whoever presses. */
export function useCustomerSteps({ card, guest, choice, onIncomplete, checkout }: CustomerForm) {
  const { authenticated } = useAuth();
  const { user, registerUser, loadUserProfile } = useUser();
  const saveCard = useSaveCard();

  const moment = {
    isSignedIn: authenticated,
    userId: user.id ?? undefined,
    hasPaypalAgreement: choice.hasPaypalAgreement,
    isPriceReady: checkout.isReady,
  };
  // A press outlives the drawing in which it began: signing up is seen in the next one.
  const latest = useRef({ moment, loadUserProfile });
  const waiting = useRef<(() => void)[]>([]);
  useEffect(() => {
    latest.current = { moment, loadUserProfile };
    const wake = () => waiting.current.splice(0).forEach((tell) => tell());
    wake();
    // Who waits also has to hear that the checkout has gone.
    return wake;
  });

  return {
    look: () => latest.current.moment,
    nextLook: () => new Promise<void>((resolve) => waiting.current.push(resolve)),
    loadProfile: () => latest.current.loadUserProfile(),
    saveCard: () => saveCard(card?.cardHolderName),
    async signUp() {
      const { firstName, lastName } = splitFullName(card?.cardHolderName ?? "");
      const locale = getCurrentLocale()?.locale;
      try {
        await registerUser({ email: guest.email, firstName, lastName, locale });
        // From now on the account has it. Kept here, it would pass for another person's.
        guest.change("");
      } catch (error) {
        if (!isQueryError(error) || !TAKEN.includes(getQueryErrorMessage(error))) throw error;
        guest.markTaken();
        onIncomplete("contact");
        throw new IgnorableError("The address belongs to an account");
      }
    },
  };
}
