/** Fills the `[name]` placeholders of a path template; a value can never add a path segment. */
export function replacePathParams(path: string, params: Record<string, unknown>) {
  return Object.entries(params).reduce(
    (filled, [key, value]) =>
      value === null || value === undefined
        ? filled
        : filled.replace(`[${key}]`, () => encodeURIComponent(String(value))),
    path,
  );
}
