import { useLocale } from "@tarvik/i18n/useTranslation";

/** The back end translates the names of stores into one language only. */
export function useTranslatedNicknames() {
  const { language } = useLocale();
  return { supported: language === "ja", language };
}
