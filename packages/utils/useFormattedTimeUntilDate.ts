import { useMemo } from "react";

import { useICUTranslation } from "@tarvik/i18n/icuTranslator";

import { DateTime, isToday, NO_DATE } from "./dateTime";
import { useNow } from "./useNow";

/** "Tomorrow at 4:30 PM": a day word, a weekday or a date, and the time. */
export function useFormattedTimeUntilDate(date: DateTime) {
  const { t, i18n } = useICUTranslation("rn-app");
  const { language } = i18n;
  const now = useNow();

  return useMemo(() => {
    if (!date.isValid) return NO_DATE;
    const local = date.setLocale(language);
    const today = DateTime.now().setZone(date.zone).startOf("day");

    function getDay() {
      if (isToday(date)) return t("hooks.useFormattedTimeUntilDate.today");
      if (date.hasSame(today.plus({ days: 1 }), "day")) {
        return t("hooks.useFormattedTimeUntilDate.tomorrow");
      }
      return local.toLocaleString(
        date < today.plus({ days: 7 }) ? { weekday: "long" } : DateTime.DATE_SHORT,
      );
    }

    return t("hooks.useFormattedTimeUntilDate.pickUpTime", {
      day: getDay(),
      time: local.toLocaleString(DateTime.TIME_SIMPLE),
    });
    // `now` is a dependency, because tomorrow becomes today while somebody looks.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [date, language, t, now]);
}
