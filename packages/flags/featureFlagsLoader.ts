import type { Variant } from "./types";
import { OverrideMode, setVariantOverrides } from "./useVariantOverrides";

interface StoryContext {
  parameters: { featureFlags?: Record<string, string | Variant> };
}

/** Gives a story of a component catalogue its own experiment variants, and no others. */
export async function featureFlagsLoader({ parameters }: StoryContext) {
  setVariantOverrides({
    variants: parameters.featureFlags ?? {},
    mode: OverrideMode.OverridesOnly,
  });
}
