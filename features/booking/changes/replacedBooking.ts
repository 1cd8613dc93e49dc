import type { RefundReason } from "@/api/enums";
import { createZustandStore } from "@tarvik/storage/createZustandStore";

/** A paid booking that the customer gives up for a new one at another store. */
export interface ReplacedBooking {
  id: string;
  storeName: string;
  reason: RefundReason;
  /** In hundredths: what the checkout says comes back. */
  refund: number;
  currency: string;
}

interface Offer {
  newStoreId: string;
  replaced: ReplacedBooking;
  /** While its customer signs in on the way. */
  awaitedUntil?: number;
}

interface State {
  /** Only for the checkout that is about to open: no address may cancel anything. */
  offer: Offer | undefined;
  /** When a booking that replaces another one was last seen confirmed. */
  changedAt: number;
}

export const useReplacedBooking = createZustandStore<State>({
  name: "useReplacedBooking",
  initializer: () => ({ offer: undefined, changedAt: 0 }),
});
