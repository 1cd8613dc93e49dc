export function isString(value: unknown): value is string {
  return typeof value === "string";
}

export function stringOrNull(value: unknown) {
  return isString(value) ? value : null;
}
