/**
 * Fills in the `[name]` placeholders of a path. Values are encoded, so a slash in one can't change
 * the path.
 */
export function replacePathParams(path: string, params: Record<string, unknown>) {
  return Object.entries(params).reduce(
    (filled, [key, value]) =>
      value === null || value === undefined
        ? filled
        : filled.replace(`[${key}]`, () => encodeURIComponent(String(value))),
    path,
  );
}
