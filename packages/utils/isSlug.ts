/** Only lower-case letters, digits and hyphens, as in a readable address. */
export function isSlug(value: unknown) {
  return typeof value === "string" && /^[a-z0-9-]+$/.test(value);
}
