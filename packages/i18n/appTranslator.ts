import "./polyfills";

import i18next, { type BackendModule, type i18n, type InitOptions } from "i18next";
import { initReactI18next } from "react-i18next";

import { catalogLoaders, englishTables, type Namespace } from "../../locales";
import { DEFAULT_LOCALE, type LocaleData, getLocaleData } from "./locales";
import type { Translate } from "./textKeys";

/**
 * These are loaded together with each language. Others are loaded when a hook first asks for them.
 */
const startNamespaces: Namespace[] = [
  "customer",
  "map",
  "rn-app",
  "payments",
  "auth",
  "store",
  // It contains the question about cookies, the first thing that people in Europe see.
  "legal",
  // Only plain functions read it, and they can't load it.
  "directions",
];

export const resourceLazyLoading: BackendModule = {
  type: "backend",
  init() {},
  read(language, namespace, callback) {
    const loader = Object.hasOwn(catalogLoaders, language) ? catalogLoaders[language] : undefined;
    const load =
      loader && Object.hasOwn(loader, namespace) ? loader[namespace as Namespace] : undefined;
    if (!load) {
      const message = `No loader for namespace ${namespace} and language ${language}`;
      callback(new Error(message), false);
      return;
    }
    load().then(
      (table) => callback(null, "default" in table ? table.default : table),
      // `true` asks for another try. On the web, each table is a file, which may fail to load.
      (error: Error) => callback(error, true),
    );
  },
};

/** What both translators, the plain one and the ICU one, have in common. */
export const sharedOptions = {
  defaultNS: "customer",
  fallbackLng: [DEFAULT_LOCALE],
  // There are no tables for bare languages such as "de".
  load: "currentOnly",
  keySeparator: ".",
  // Texts are never used as HTML, so values needn't be escaped.
  interpolation: { escapeValue: false },
  // This cache would grow without end: it keeps an entry for each set of values.
  cacheInBuiltFormats: false,
  react: { useSuspense: false, bindI18nStore: "added" },
} satisfies InitOptions;

export interface AppTranslator extends Omit<i18n, "t"> {
  t: Translate;
}

/** Translates a place's name. Without a translation, it stays as it is. */
export function translatePlace(translator: AppTranslator, name: unknown): string {
  if (typeof name !== "string") return "";
  const translated: unknown = translator.getResource(
    translator.language || DEFAULT_LOCALE,
    "shared",
    `const->place->${name}`,
    // Names may contain full stops, such as "St. Ives", so use another separator.
    { keySeparator: "->" },
  );
  return typeof translated === "string" ? translated : name;
}

/** The app's translator. It speaks English until a language is chosen. */
export const appTranslator = Object.assign(i18next as unknown as AppTranslator, {
  /**
   * Translates a place's name. This works only once a component has called `usePlaceTranslation`,
   * which loads the names.
   */
  pt: (name: unknown): string => translatePlace(appTranslator, name),
});

void appTranslator
  .use(resourceLazyLoading)
  .use(initReactI18next)
  .init({
    ...sharedOptions,
    ns: startNamespaces,
    resources: { [DEFAULT_LOCALE]: englishTables },
    partialBundledLanguages: true,
    // Try for about ten seconds. Otherwise people who start the app in a tunnel would read English
    // until the next start.
    maxRetries: 5,
  });

export function getCurrentLocale(): LocaleData | undefined {
  return getLocaleData(appTranslator.language);
}
