import { useLocale } from "@tarvik/i18n/useTranslation";

import { hasOwnNicknames } from "./hasOwnNicknames";

export function useTranslatedNicknames() {
  const { language } = useLocale();
  return { supported: hasOwnNicknames(language), language };
}
