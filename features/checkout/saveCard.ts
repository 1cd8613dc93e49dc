import type { CheckoutError } from "@/features/payments";

export interface CardSteps {
  /** The customer's cards before this one. */
  knownIds: readonly string[];
  requestSetup: () => Promise<string | undefined>;
  /** Saves the card that stands in the card field. */
  confirmSetup: (clientSecret: string) => Promise<{ error: CheckoutError } | void>;
  /** Those that the account has by now; none where that can't be told. */
  loadCards: () => Promise<readonly { id: string }[]>;
  pause: (ms: number) => Promise<void>;
}

/** The back end may hear of a card a little later than the phone. */
const LOOKS = 5;
const LOOK_PAUSE_MS = 1000;

/** Saves the card in the card field; answers it as the customer's profile lists it. */
export async function saveCard(steps: CardSteps): Promise<{ id: string }> {
  const secret = await steps.requestSetup();
  if (!secret) throw new Error("Invalid stripeIntentSecret");
  const error = (await steps.confirmSetup(secret))?.error;
  if (error?.refusedBy) throw error;
  for (let look = 1; look <= LOOKS; look += 1) {
    const cards = await steps.loadCards();
    const added = cards.find(({ id }) => !steps.knownIds.includes(id));
    if (added) return added;
    // Perhaps only the reply was lost: entered once more, the card would be saved twice.
    if (error) throw error;
    await steps.pause(LOOK_PAUSE_MS);
  }
  throw new Error("The profile doesn't list the saved card");
}
