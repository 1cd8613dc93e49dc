const names = new Map<string, Intl.DisplayNames>();

/** What a language calls a country or a language; nothing on devices that can't tell. */
export function getNameIn(locale: string, type: "region" | "language", code: string) {
  // Android's engine lacks it.
  if (typeof Intl.DisplayNames !== "function") return undefined;
  const key = `${type} ${locale}`;
  const known = names.get(key) ?? new Intl.DisplayNames([locale], { type });
  names.set(key, known);
  try {
    return known.of(code);
  } catch {
    // It refuses what can't be a code, such as an empty text.
    return undefined;
  }
}
