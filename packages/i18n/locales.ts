// packages/config reads this table, so nothing that this file imports may lead back there.
import { countryCodeToEmoji } from "@tarvik/utils/countryCodeToEmoji";

export enum DistanceSystem {
  Metric = "METRIC",
  Imperial = "IMPERIAL",
}

export interface LocaleData {
  /** Language-REGION tag, such as "en-US". */
  locale: string;
  friendlyName: string;
  /** Only active locales are offered in language pickers. */
  active: boolean;
  language: string;
  weekStartsOn: "SUN" | "MON";
  countryCode: string;
  distanceSystem: DistanceSystem;
  emoji: string;
}

export type LocaleMap = Record<string, LocaleData>;

/**
 * The languages that the app is translated into. Links in these languages also open the Android
 * app.
 */
export const TRANSLATED_LOCALES = [
  "en-US",
  "es-ES",
  "fr-FR",
  "de-DE",
  "it-IT",
  "pt-PT",
  "ja-JP",
  "ko-KR",
  "zh-CN",
  "ru-RU",
  "pl-PL",
];

export const DEFAULT_LOCALE = "en-US";
export const DEFAULT_LANGUAGE = "en";

type Row = [
  locale: string,
  friendlyName: string,
  weekStartsOn: "SUN" | "MON",
  options?: { active?: boolean; distanceSystem?: DistanceSystem },
];

// Lists of languages on the screen have this order.
const rows: Row[] = [
  ["en-US", "English", "SUN", { distanceSystem: DistanceSystem.Imperial }],
  ["es-ES", "Español", "MON"],
  ["fr-FR", "Français", "MON"],
  ["de-DE", "Deutsch", "MON"],
  ["it-IT", "Italiano", "MON"],
  ["pt-PT", "Português", "SUN"],
  ["ja-JP", "日本語", "SUN"],
  ["ko-KR", "한국어", "MON"],
  ["zh-CN", "中文", "SUN"],
  ["ru-RU", "Русский", "MON"],
  ["pl-PL", "Polski", "MON"],
  ["el-GR", "Ελληνικά", "SUN"],
  ["bn-BD", "বাংলা", "SUN"],
  ["hi-IN", "हिन्दी", "SUN"],
  ["nl-NL", "Dutch", "MON", { active: false }],
  ["cs-CZ", "Čeština", "MON", { active: false }],
  ["da-DK", "Dansk", "MON", { active: false }],
  ["hu-HU", "Magyar", "MON", { active: false }],
];

export const LOCALES: LocaleMap = Object.fromEntries(
  rows.map(([locale, friendlyName, weekStartsOn, options]) => {
    const [language = "", countryCode = ""] = locale.split("-");
    const record: LocaleData = {
      locale,
      friendlyName,
      active: options?.active ?? true,
      language,
      weekStartsOn,
      countryCode,
      distanceSystem: options?.distanceSystem ?? DistanceSystem.Metric,
      emoji: countryCodeToEmoji(countryCode),
    };
    return [locale, record];
  }),
);

/**
 * Finds the first locale whose field has this value. Letter case doesn't matter unless `ignoreCase`
 * is false.
 */
export function getLocale<Field extends keyof LocaleData>(
  field: Field,
  value: LocaleData[Field],
  ignoreCase = true,
): LocaleData | undefined {
  const fold = (text: unknown) =>
    ignoreCase && typeof text === "string" ? text.toUpperCase() : text;
  return Object.values(LOCALES).find((record) => fold(record[field]) === fold(value));
}

export function getLocaleData(locale: string): LocaleData | undefined {
  return Object.hasOwn(LOCALES, locale) ? LOCALES[locale] : undefined;
}

export function getLocalesData(locales?: readonly string[]): LocaleMap {
  if (!locales) return LOCALES;
  return Object.fromEntries(
    locales.flatMap((locale) => {
      const record = getLocaleData(locale);
      return record ? [[locale, record]] : [];
    }),
  );
}

export function excludeLocales(locales: readonly string[]): string[] {
  return Object.keys(LOCALES).filter((locale) => !locales.includes(locale));
}

export function localeDataAsOptions(localeMap: LocaleMap) {
  return Object.values(localeMap)
    .filter(({ active }) => active)
    .map(({ locale, friendlyName, emoji }) => ({
      id: locale,
      value: locale,
      label: friendlyName,
      emoji,
    }));
}

/**
 * Returns the locale to start with: the one that was chosen before, else one in the device's
 * language, else English. The app always supports it.
 */
export function chooseLocale({
  stored,
  device,
  supported,
}: {
  stored?: string | null;
  device?: string | null;
  supported: LocaleMap;
}): string {
  if (stored && Object.hasOwn(supported, stored)) return stored;
  const spoken = getLocale("language", device?.split("-")[0] ?? "")?.locale;
  return spoken && Object.hasOwn(supported, spoken) ? spoken : DEFAULT_LOCALE;
}
