import type { ComponentType } from "react";
import { useTranslation as useRuntimeTranslation } from "react-i18next";

import { type AppTranslator, translatePlace } from "./appTranslator";
import { getLocale, type LocaleData } from "./locales";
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

/** What stands in for this package's own two. */
export const replaced: {
  useTranslation?: (namespace?: Namespace, options?: TranslationOptions) => Translation<Namespace>;
  Trans?: ComponentType<any>;
} = {};

/** For hosts that bring a translator of their own: all readers drawn from now on go through it. */
export function replaceTranslation(replacement: typeof replaced) {
  Object.assign(replaced, replacement);
}

/** Texts of a namespace, in English until its table has arrived. */
export function useTranslation<Name extends Namespace = "customer">(
  namespace?: Name,
  options?: TranslationOptions,
): Translation<Name> {
  const useCurrent = replaced.useTranslation ?? (useRuntimeTranslation as unknown);
  return (useCurrent as typeof useTranslation<Name>)(namespace, options);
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
  const translate = (name: unknown) => translatePlace(i18n, name);
  return [translate] as const;
}
