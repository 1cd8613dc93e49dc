export { appTranslator, getCurrentLocale, resourceLazyLoading } from "./appTranslator";
export type { AppTranslator } from "./appTranslator";
export { BackwardsCompatibilityPostProcessor } from "./BackwardsCompatibilityPostProcessor";
export * from "./countries";
export * from "./currency";
export { EUROPEAN_COUNTRY_CODES } from "./europeanCountryCodes";
export * from "./formatDistance";
export { intlDisplayNames } from "./getNameIn";
export * from "./globalValues";
export * from "./icuTranslator";
export * from "./languagePaths";
export * from "./locales";
export * from "./numberFormat";
export * from "./textKeys";
export { Trans } from "./Trans";
export type { TransProps } from "./Trans";
export { useDisplayNames, useDisplayRegionName } from "./useDisplayNames";
export {
  replaceTranslation,
  type Translation,
  type TranslationOptions,
  useLocale,
  usePlaceTranslation,
  useTranslation,
} from "./useTranslation";

// These belong to the library behind this package. They are here for code that imports everything
// from this one.
export { I18nextProvider, initReactI18next } from "react-i18next";
