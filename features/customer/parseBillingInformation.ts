import type { GetUserProfileQuery, PaymentSourceFragment } from "@/api/generated/types";
import { getListQueryNodes } from "@tarvik/utils/getListQueryNodes";

type ProfileBilling = NonNullable<GetUserProfileQuery["user"]>["billingInformation"];

export interface Card extends PaymentSourceFragment {
  id: string;
}

export interface BillingInformation {
  availableCards: Card[];
  defaultCard?: Card;
  selectedCard?: Card;
}

/** The saved cards, highest id first, with the default card and the selected one. */
export function parseBillingInformation(billing: ProfileBilling): BillingInformation {
  const availableCards = getListQueryNodes(billing?.paymentSources)
    .flatMap((card) => (card?.id ? [{ ...card, id: card.id }] : []))
    .sort((a, b) => b.id.localeCompare(a.id));
  const defaultCard = availableCards.find(({ id }) => id === billing?.defaultPaymentSource);
  return { availableCards, defaultCard, selectedCard: defaultCard ?? availableCards[0] };
}
