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
  /** Uses this translator instead of the app's. */
  i18n?: AppTranslator;
  useSuspense?: boolean;
}

/** If set, these replace this package's own `useTranslation` and `Trans`. */
export const replaced: {
  useTranslation?: (namespace?: Namespace, options?: TranslationOptions) => Translation<Namespace>;
  Trans?: ComponentType<any>;
} = {};

/** For apps with a translator of their own. All components that render from now on use it. */
export function replaceTranslation(replacement: typeof replaced) {
  Object.assign(replaced, replacement);
}

/** Returns the texts of a namespace. Until its table has loaded, they are in English. */
export function useTranslation<Name extends Namespace = "customer">(
  namespace?: Name,
  options?: TranslationOptions,
): Translation<Name> {
  const useCurrent = replaced.useTranslation ?? (useRuntimeTranslation as unknown);
  return (useCurrent as typeof useTranslation<Name>)(namespace, options);
}

/** The current locale of the app. */
export function useLocale(): LocaleData {
  const language = useTranslation().i18n.language || "en";
  const locale = getLocale(language.length === 2 ? "language" : "locale", language);
  if (!locale) throw new Error("[@tarvik/i18n] Invalid locale");
  return locale;
}

/** Translates names of places. Without a translation, a name stays as it is. */
export function usePlaceTranslation() {
  const { i18n } = useTranslation("shared");
  const translate = (name: unknown) => translatePlace(i18n, name);
  return [translate] as const;
}
