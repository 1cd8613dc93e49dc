import { createZustandStore } from "@tarvik/storage/createZustandStore";

import type { Variant } from "./types";

interface VariantsState {
  variants: Record<string, Variant>;
  setVariant: (key: string, variant: Variant) => void;
  /** Keeps the keys that `variants` doesn't name. */
  setVariants: (variants: Record<string, Variant>) => void;
  clear: () => void;
}

/** The experiment variants known in this run, fallbacks included. */
export const useVariants = createZustandStore<VariantsState>({
  name: "useVariants",
  initializer: (set) => ({
    variants: {},
    setVariant: (key, variant) =>
      set(({ variants }) => ({ variants: { ...variants, [key]: variant } })),
    setVariants: (added) => set(({ variants }) => ({ variants: { ...variants, ...added } })),
    clear: () => set({ variants: {} }),
  }),
});
