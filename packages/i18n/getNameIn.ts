interface DisplayNamesRequest {
  locale: string;
  options: Intl.DisplayNamesOptions;
}

const known = new Map<string, Intl.DisplayNames>();

/** Throws on Android, where the JavaScript engine knows no names. */
export function intlDisplayNames({ locale, options }: DisplayNamesRequest) {
  const key = `${locale}__${JSON.stringify(options)}`;
  const names = known.get(key) ?? new Intl.DisplayNames([locale], options);
  known.set(key, names);
  return names;
}

/**
 * Returns a country's or a language's name in the given locale, or undefined if the device doesn't
 * know it.
 */
export function getNameIn(locale: string, type: "region" | "language", code: string) {
  try {
    return intlDisplayNames({ locale, options: { type } }).of(code);
  } catch {
    // This also throws if the text can't be a code, such as an empty one.
    return undefined;
  }
}
