import { useCallback } from "react";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import type { DayHoliday } from "@tarvik/opening-hours/types";

/** Returns a function that tells how a holiday changes a store's hours. */
export function useHolidayInfoMessage() {
  const { t } = useTranslation();
  return useCallback(
    ({ name, isConfirmed }: Pick<DayHoliday, "name" | "isConfirmed">) => {
      const holidayName = name ?? "";
      return isConfirmed
        ? t("hooks.holidayInfoMessage.holidayConfirmed", { holidayName })
        : t("hooks.holidayInfoMessage.holidayMightAffect", { holidayName });
    },
    [t],
  );
}
