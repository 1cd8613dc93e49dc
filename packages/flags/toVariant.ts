import type { Variant } from "./types";

/** Turns a text into the variant with that value. */
export function toVariant(variant: string | Variant): Variant {
  return typeof variant === "string" ? { value: variant } : variant;
}
