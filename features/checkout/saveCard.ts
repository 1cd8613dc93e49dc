import type { CheckoutError } from "@/features/payments";

export interface CardSteps {
  /** The ids of the cards that were saved before this one. */
  knownIds: readonly string[];
  requestSetup: () => Promise<string | undefined>;
  /** Saves the card in the card field. */
  confirmSetup: (clientSecret: string) => Promise<{ error: CheckoutError } | void>;
  /** The account's cards. The list is empty if they can't be loaded. */
  loadCards: () => Promise<readonly { id: string }[]>;
  pause: (ms: number) => Promise<void>;
}

/** The back end may learn of a new card a little later than the phone. */
const LOOKS = 5;
const LOOK_PAUSE_MS = 1000;

/** Saves the card in the card field. Returns it once the profile lists it. */
export async function saveCard(steps: CardSteps): Promise<{ id: string }> {
  const secret = await steps.requestSetup();
  if (!secret) throw new Error("Invalid stripeIntentSecret");
  const error = (await steps.confirmSetup(secret))?.error;
  if (error?.kind === "closed" || error?.kind === "cardRefused") throw error;
  for (let look = 1; look <= LOOKS; look += 1) {
    const cards = await steps.loadCards();
    const added = cards.find(({ id }) => !steps.knownIds.includes(id));
    if (added) return added;
    // After an error, look whether the card was saved all the same: only the reply may be lost. If
    // the customer entered it again, it would be saved twice.
    if (error) throw error;
    await steps.pause(LOOK_PAUSE_MS);
  }
  throw new Error("The profile doesn't list the saved card");
}
