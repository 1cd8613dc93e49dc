import { appTranslator } from "./appTranslator";
import { DistanceSystem, getLocale } from "./locales";
import { intlNumberFormat } from "./numberFormat";

const FEET_PER_METER = 3.2808;
const MILES_PER_METER = 0.00062137;

/** A distance in the units of the locale's country; whole kilometres and miles round down. */
export function formatDistance(meters: number, locale: string = appTranslator.language): string {
  const format = (value: number, unit: string, maximumFractionDigits = 0) =>
    intlNumberFormat({ locale, options: { style: "unit", unit, maximumFractionDigits } }).format(
      value,
    );

  if (getLocale("locale", locale)?.distanceSystem === DistanceSystem.Metric) {
    return meters < 1000 ? format(meters, "meter") : format(Math.floor(meters / 1000), "kilometer");
  }
  const feet = meters * FEET_PER_METER;
  const miles = meters * MILES_PER_METER;
  if (feet < 1000) return format(feet, "foot");
  return miles < 1 ? format(miles, "mile", 1) : format(Math.floor(miles), "mile");
}
