import { DEFAULT_LANGUAGE, type LocaleData, LOCALES } from "./locales";

/** Sets the language segment of a path; English paths have none. */
export function replaceLanguageInPath({
  path,
  locale,
  baseUrl = "",
}: {
  path: string;
  locale: Pick<LocaleData, "language">;
  baseUrl?: string;
}): string {
  const hasLanguage = Object.values(LOCALES).some(({ language }) =>
    path.startsWith(`/${language}/`),
  );
  const rest = hasLanguage ? path.slice("/en".length) : path;
  return locale.language === DEFAULT_LANGUAGE
    ? `${baseUrl}${rest}`
    : `${baseUrl}/${locale.language}${rest}`;
}
