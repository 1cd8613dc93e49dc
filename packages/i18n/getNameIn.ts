const names = new Map<string, Intl.DisplayNames>();

/**
 * Returns a country's or a language's name in the given locale, or undefined if the device doesn't
 * know it.
 */
export function getNameIn(locale: string, type: "region" | "language", code: string) {
  // The JavaScript engine on Android doesn't have this.
  if (typeof Intl.DisplayNames !== "function") return undefined;
  const key = `${type} ${locale}`;
  const known = names.get(key) ?? new Intl.DisplayNames([locale], { type });
  names.set(key, known);
  try {
    return known.of(code);
  } catch {
    // This throws if the text can't be a code, such as an empty one.
    return undefined;
  }
}
