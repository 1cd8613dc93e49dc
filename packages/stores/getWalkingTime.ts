import { icuTranslator } from "@tarvik/i18n/icuTranslator";
import { intlNumberFormat } from "@tarvik/i18n/numberFormat";
import { getWalkingTimeInMinutes } from "@tarvik/utils/getWalkingTimeInMinutes";

/** "7 min" or "1.5 hr" for a distance in metres. */
export function getWalkingTime(distance: number, locale: string) {
  const minutes = getWalkingTimeInMinutes(distance);
  const format = (value: number, maximumFractionDigits: number) =>
    intlNumberFormat({ locale, options: { maximumFractionDigits } }).format(value);
  return minutes < 60
    ? icuTranslator.t("store:helpers.distance.walkingTimeInMinutesV2", {
        time: format(Math.max(minutes, 1), 0),
      })
    : icuTranslator.t("store:helpers.distance.walkingTimeInHoursV2", {
        time: format(minutes / 60, 1),
      });
}
