import { useTranslation } from "@tarvik/i18n/useTranslation";
import type { DateTime } from "@tarvik/utils/dateTime";

/** Says whose clock a store's times go by, where the device's own shows another hour. */
export function useLocalTimeText(atStore: DateTime, city: string | null | undefined) {
  const { t } = useTranslation();
  const isElsewhere = atStore.isValid && atStore.offset !== atStore.toLocal().offset;
  return isElsewhere && city ? t("helper.date.localTime", { city }) : undefined;
}
