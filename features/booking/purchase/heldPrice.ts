import { createZustandStore } from "@tarvik/storage/createZustandStore";

import type { Wish } from "./order";

/** The begun booking that a press on "Pay" would pay. */
export const useHeldPrice = createZustandStore<{ held: Wish | undefined }>({
  name: "useHeldPrice",
  initializer: () => ({ held: undefined }),
});
