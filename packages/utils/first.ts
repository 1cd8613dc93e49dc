/**
 * Returns the first item of a list. Form fields pass their errors here, which may also be a text or
 * an object of messages.
 */
export function first<Item>(list: readonly Item[] | null | undefined): Item | undefined;
export function first(value: unknown): string | undefined;
export function first(value: unknown): unknown {
  if (Array.isArray(value)) return value[0];
  if (typeof value === "string") return value;
  return Object.values(value ?? {}).find((message) => typeof message === "string" && message);
}
