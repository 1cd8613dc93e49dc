import { useEffect } from "react";
import { View } from "react-native";

import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { getFirstOpeningHourAfter, isOpenOn } from "@tarvik/opening-hours/openingHours";
import { Label2, Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { type DateTime, formatHours, getHours } from "@tarvik/utils/dateTime";

import type { StoreSchedule } from "../schedule";

/** Tells why a day has no half hours to choose from, and when the store opens next. */
export function HoursEmptyState({ date, schedule }: { date: DateTime; schedule: StoreSchedule }) {
  const { t } = useTranslation();
  const { now, openingHours, openingHoursExceptions } = schedule;
  const tomorrow = now.plus({ days: 1 });
  const isClosedToday = !isOpenOn({ ...schedule, date: now });
  const isClosedTomorrow = !isOpenOn({ ...schedule, date: tomorrow });

  useEffect(() => {
    Analytics.track(InteractionEvents.EncounteredNoAvailableHoursForStore, {
      isClosedToday,
      isClosedTomorrow,
    });
  }, [isClosedToday, isClosedTomorrow]);

  const next = getFirstOpeningHourAfter(date, openingHours, openingHoursExceptions);
  if (!next?.hour.openTime) return null;
  const hourOpensAt = formatHours(getHours(next.hour.openTime));
  const isTomorrow = next.date.toISODate() === tomorrow.toISODate();
  return (
    <View style={tw`gap-1 px-5 py-4`}>
      <Label2 style={tw`text-black`}>{t("cmp.dates.hours.storeClosed.title")}</Label2>
      <Paragraph2 style={tw`text-neutral-800`}>
        {isTomorrow
          ? t("cmp.dates.hours.storeClosed.opensTomorrow", { hourOpensAt })
          : t("cmp.dates.hours.storeClosed.opensOn", {
              dayName: next.date.toLocaleStringGlobal({ weekday: "long" }),
              hourOpensAt,
            })}
      </Paragraph2>
    </View>
  );
}
