import type { Variant } from "./types";

/** A bare text stands for the variant of that value. */
export function toVariant(variant: string | Variant): Variant {
  return typeof variant === "string" ? { value: variant } : variant;
}
