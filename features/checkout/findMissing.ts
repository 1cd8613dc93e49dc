import type { CardFormState } from "@/features/payments";

import type { Missing } from "./payFlow";
import type { ChosenPayment } from "./press";
import type { GuestEmail } from "./useGuestEmail";

interface PaymentForm {
  isSignedIn: boolean;
  guest: Pick<GuestEmail, "isValid" | "isTaken">;
  card: Pick<CardFormState, "isCardValid" | "isCardHolderNameValid"> | undefined;
}

/** Whether a guest has to enter an address. PayPal's approval brings one. */
export const needsGuestEmail = (chosen: ChosenPayment, isSignedIn: boolean) =>
  !isSignedIn && !(chosen.kind === "paypal" && chosen.approval);

/** What the form still lacks for the chosen payment; the topmost part, if it is more than one. */
export function findMissing(
  chosen: ChosenPayment,
  { isSignedIn, guest, card }: PaymentForm,
): (Missing & { needsCardNumber: boolean }) | undefined {
  const needsCard = chosen.kind === "newCard" && !(card?.isCardValid && card.isCardHolderNameValid);
  const needsContact = needsGuestEmail(chosen, isSignedIn) && (!guest.isValid || guest.isTaken);
  if (!needsCard && !needsContact) return undefined;
  return {
    part: needsContact ? "contact" : "card",
    needsCardNumber: needsCard && !card?.isCardValid,
  };
}
