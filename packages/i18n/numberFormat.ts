import { appTranslator } from "./appTranslator";
import { useTranslation } from "./useTranslation";

export interface NumberFormatRequest {
  locale: string;
  options?: Intl.NumberFormatOptions;
}

const formatters = new Map<string, Intl.NumberFormat>();

/** Keeps each formatter: making one is slow, and all rows of a list need the same. */
export function intlNumberFormat({ locale, options }: NumberFormatRequest): Intl.NumberFormat {
  const key = `${locale}__${JSON.stringify(options)}`;
  let formatter = formatters.get(key);
  if (!formatter) {
    formatter = new Intl.NumberFormat(locale, options);
    formatters.set(key, formatter);
  }
  return formatter;
}

export function formatNumber(value = 0, locale: string = appTranslator.language): string {
  try {
    return intlNumberFormat({ locale }).format(value);
  } catch {
    return String(value);
  }
}

interface PercentageSettings {
  maxDecimalPlaces?: number;
  locale?: string;
}

/** 0.25 is a quarter of the whole: 25 %. */
export function formatPercentage(
  value: number | null | undefined,
  { maxDecimalPlaces, locale = appTranslator.language }: PercentageSettings = {},
): string {
  const options = { style: "percent", maximumFractionDigits: maxDecimalPlaces } as const;
  try {
    return intlNumberFormat({ locale, options }).format(value ?? 0);
  } catch {
    return String(value ?? 0);
  }
}

export function useNumberFormatter({ options }: Pick<NumberFormatRequest, "options"> = {}) {
  return intlNumberFormat({ locale: useTranslation().i18n.language, options }).format;
}

export function useFormatDecimals({
  maxDecimalPlaces,
  minDecimalPlaces,
}: {
  maxDecimalPlaces?: number;
  minDecimalPlaces?: number;
}) {
  return useNumberFormatter({
    options: {
      style: "decimal",
      maximumFractionDigits: maxDecimalPlaces,
      minimumFractionDigits: minDecimalPlaces,
    },
  });
}

export function useFormatPercentage({ maxDecimalPlaces }: { maxDecimalPlaces?: number } = {}) {
  return useNumberFormatter({
    options: { style: "percent", maximumFractionDigits: maxDecimalPlaces },
  });
}
