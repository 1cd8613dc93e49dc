import type { CheckoutError } from "@/features/payments";

import { waitFor } from "./waitFor";

export interface CardSteps {
  /** The customer's saved cards as they are known at this moment. */
  listCards: () => readonly { id: string }[];
  requestSetup: () => Promise<string | undefined>;
  /** Saves the card that stands in the card field. */
  confirmSetup: (clientSecret: string) => Promise<{ error: CheckoutError } | void>;
  loadProfile: () => Promise<void>;
  pause: (ms: number) => Promise<void>;
}

/** The profile has been read by then, and only has to be drawn. */
const DRAWING_MS = 1000;

/** Saves the card in the card field; answers it as the customer's profile lists it. */
export async function saveCard(steps: CardSteps): Promise<{ id: string }> {
  const { listCards, loadProfile, pause } = steps;
  const known = listCards().map(({ id }) => id);
  const findNew = () => listCards().find(({ id }) => !known.includes(id));

  const secret = await steps.requestSetup();
  if (!secret) throw new Error("Invalid stripeIntentSecret");
  const result = await steps.confirmSetup(secret);
  await loadProfile();
  if (!result?.error) return waitFor(findNew, { pause });
  if (result.error.refusedBy) throw result.error;
  // Perhaps only the reply is lost: entered once more, the card would be saved twice.
  return waitFor(findNew, { pause, patienceMs: DRAWING_MS }).catch(() => {
    throw result.error;
  });
}
