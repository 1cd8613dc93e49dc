import { E2E_VARIANTS, isNativeE2E } from "@tarvik/config/isNativeE2E";
import { createZustandStore } from "@tarvik/storage/createZustandStore";

import { toVariant } from "./toVariant";
import type { Variant } from "./types";

export enum OverrideMode {
  /** Overrides replace the service's variants. */
  OverService = "overService",
  /** Only overrides count. Without one, components get their own fallback. */
  OverridesOnly = "overridesOnly",
}

interface VariantOverridesState {
  mode: OverrideMode;
  overrides: Record<string, Variant>;
  addOverride: (key: string, variant: Variant) => void;
  removeOverride: (key: string) => void;
  clear: () => void;
}

/** Experiment variants that a developer or a test has set for this run. */
export const useVariantOverrides = createZustandStore<VariantOverridesState>({
  name: "useVariantOverrides",
  initializer: (set) => ({
    mode: OverrideMode.OverService,
    overrides: {},
    addOverride: (key, variant) =>
      set(({ overrides }) => ({ overrides: { ...overrides, [key]: variant } })),
    removeOverride: (key) =>
      set(({ overrides: { [key]: _, ...others } }) => ({ overrides: others })),
    clear: () => set({ overrides: {} }),
  }),
});

type Variants = Record<string, string | Variant>;

export function setVariantOverrides({
  variants,
  mode = OverrideMode.OverridesOnly,
}: {
  variants: Variants;
  mode?: OverrideMode;
}) {
  const overrides = Object.entries(variants).map(([key, variant]) => [key, toVariant(variant)]);
  useVariantOverrides.setState({ mode, overrides: Object.fromEntries(overrides) });
}

/** Sets the variants of an end-to-end run. In any other, this does nothing. */
export function setE2EVariantOverrides(variants: Variants) {
  if (isNativeE2E()) setVariantOverrides({ variants });
}

setE2EVariantOverrides(E2E_VARIANTS);
