import { usePlaceTranslation, useTranslation } from "@tarvik/i18n/useTranslation";
import { type DateTime, Settings } from "@tarvik/utils/dateTime";
import { subscribeToNow } from "@tarvik/utils/useNow";
import { useSyncExternalStore } from "react";

const getDeviceZone = () => Settings.defaultZone.name;

/** Says whose clock a store's times go by, where the device's own shows another hour. */
export function useLocalTimeText(atStore: DateTime, city: string | null | undefined) {
  const { t } = useTranslation();
  // Draws anew when the phone comes back in another time zone.
  useSyncExternalStore(subscribeToNow, getDeviceZone);
  const [translatePlace] = usePlaceTranslation();
  const isElsewhere = atStore.isValid && atStore.offset !== atStore.toLocal().offset;
  return isElsewhere && city
    ? t("helper.date.localTime", { city: translatePlace(city) })
    : undefined;
}
