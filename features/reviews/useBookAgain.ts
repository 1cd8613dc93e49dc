import { createZustandStore } from "@tarvik/storage/createZustandStore";

/** Set when a review is closed; the search then offers the next booking for less, once. */
export const useBookAgain = createZustandStore<{ isOffered: boolean }>({
  name: "BookAgain",
  initializer: () => ({ isOffered: false }),
});
