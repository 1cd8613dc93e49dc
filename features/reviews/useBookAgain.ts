import { createZustandStore } from "@tarvik/storage/createZustandStore";

/** Set when a review is closed. The search then offers a discount on the next booking, once. */
export const useBookAgain = createZustandStore<{ isOffered: boolean }>({
  name: "BookAgain",
  initializer: () => ({ isOffered: false }),
});
