import type { RefundReason } from "@/api/enums";
import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { tabMemory } from "@tarvik/storage/tabMemory";

/** A paid booking that the customer gives up for a new one at another store. */
export interface ReplacedBooking {
  id: string;
  storeName: string;
  reason: RefundReason;
  /** In hundredths: what the checkout says comes back. */
  refund: number;
  /** None of it is money. */
  isInCredits?: boolean;
  currency: string;
}

interface Offer {
  newStoreId: string;
  replaced: ReplacedBooking;
  /** While its customer signs in on the way. */
  awaitedUntil?: number;
}

interface State {
  /**
   * Only for the checkout whose address names the old booking, and only in the tab where its
   * customer has chosen so: no address alone may cancel anything.
   */
  offer: Offer | undefined;
  /** Whose account holds the credits of a cancelled booking that one at this store follows. */
  creditsOf: { newStoreId: string; email: string } | undefined;
  /** When a booking that replaces another one was last seen confirmed. */
  changedAt: number;
}

const KEY = "replaced_booking";

function readOffer(): Offer | undefined {
  const kept = tabMemory.read(KEY);
  return kept ? JSON.parse(kept) : undefined;
}

export const useReplacedBooking = createZustandStore<State>({
  name: "useReplacedBooking",
  initializer: () => ({ offer: readOffer(), creditsOf: undefined, changedAt: 0 }),
});

/** Back may lead to that checkout: a second payment there would get the same refund promised. */
export const endOffer = ({ id }: ReplacedBooking) =>
  useReplacedBooking.setState(({ offer }) => ({
    offer: offer?.replaced.id === id ? undefined : offer,
  }));

useReplacedBooking.subscribe(({ offer }) => tabMemory.write(KEY, offer && JSON.stringify(offer)));
