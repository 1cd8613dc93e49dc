import { useTranslation as useRuntimeTranslation } from "react-i18next";

import type { AppTranslator } from "./appTranslator";
import "./appTranslator";
import { DEFAULT_LOCALE, getLocale, type LocaleData } from "./locales";
import type { Namespace, Translate } from "./textKeys";

export interface Translation<Name extends Namespace> {
  t: Translate<Name>;
  i18n: AppTranslator;
  ready: boolean;
}

export interface TranslationOptions {
  /** Another translator than the app's. */
  i18n?: AppTranslator;
  useSuspense?: boolean;
}

/** Texts of a namespace, in English until its table has arrived. */
export function useTranslation<Name extends Namespace = "customer">(
  namespace?: Name,
  options?: TranslationOptions,
): Translation<Name> {
  return useRuntimeTranslation(namespace, options as object) as unknown as Translation<Name>;
}

/** The locale that the app currently speaks. */
export function useLocale(): LocaleData {
  const language = useTranslation().i18n.language || "en";
  const locale = getLocale(language.length === 2 ? "language" : "locale", language);
  if (!locale) throw new Error("[@tarvik/i18n] Invalid locale");
  return locale;
}

/** Place names in the current language; a name without a translation stays as it is. */
export function usePlaceTranslation() {
  const { i18n } = useTranslation("shared");
  const translate = (name: unknown): string => {
    if (typeof name !== "string") return "";
    const translated: unknown = i18n.getResource(
      i18n.language || DEFAULT_LOCALE,
      "shared",
      `const->place->${name}`,
      // Names hold full stops: "St. Ives".
      { keySeparator: "->" },
    );
    return typeof translated === "string" ? translated : name;
  };
  return [translate] as const;
}
