import { usePlaceTranslation, useTranslation } from "@tarvik/i18n/useTranslation";
import { type DateTime, Settings } from "@tarvik/utils/dateTime";
import { subscribeToNow } from "@tarvik/utils/useNow";
import { useSyncExternalStore } from "react";

const getDeviceZone = () => Settings.defaultZone.name;

/** Says that times are local to the store's city, if the device's clock shows another time. */
export function useLocalTimeText(atStore: DateTime, city: string | null | undefined) {
  const { t } = useTranslation();
  // Draw this again if the phone's time zone has changed.
  useSyncExternalStore(subscribeToNow, getDeviceZone);
  const [translatePlace] = usePlaceTranslation();
  const isElsewhere = atStore.isValid && atStore.offset !== atStore.toLocal().offset;
  return isElsewhere && city
    ? t("helper.date.localTime", { city: translatePlace(city) })
    : undefined;
}
