import type { TextKey } from "@tarvik/i18n/textKeys";
import { useTranslation } from "@tarvik/i18n/useTranslation";

import { isKnownStoreTag, type StoreTagType } from "./storeTags";

const highlyRated = "hook.useStoreTagTranslation.highlyRated";

const texts: Record<StoreTagType, TextKey<"store">> = {
  dedodevuvo: highlyRated,
  featured: highlyRated,
  loyalty_program_level_3: highlyRated,
  highly_rated: highlyRated,
  most_popular: "hook.useStoreTagTranslation.mostPopular",
  open_24_7: "hook.useStoreTagTranslation.openAllDay",
  open_late: "hook.useStoreTagTranslation.openLate",
};

export function useStoreTagTranslation(type: string) {
  const { t } = useTranslation("store");
  return isKnownStoreTag(type) ? t(texts[type]) : null;
}
