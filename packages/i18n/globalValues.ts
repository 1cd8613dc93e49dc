import { useMemo } from "react";

import { formatCurrency, formatCurrencyWhole } from "./currency";
import { formatNumber, intlNumberFormat } from "./numberFormat";
import { useTranslation } from "./useTranslation";

/** Business figures that stand in texts. Money is in major units of US dollars. */
const figures = {
  appRating: 4.9,
  tarvikShieldProtection: 10000,
  numAppReviews: 150000,
  numAppReviewsBaseline: 400000,
  numAppReviewsVariant: 403154,
  numCities: 4000,
  numGuides: 3000,
  numCustomers: 2000000,
  numLocations: 13000,
  numBagsStored: 2000000,
  luggagePricePerDay: 5.9,
  lowestPricePerDay: 4.13,
  pricePerPackage: 2.5,
};

const currency = "USD";

/** The figures as a locale writes them. */
export class TarvikGlobalValues {
  constructor(readonly locale: string) {}

  formatBasicNumber(figure: keyof typeof figures) {
    return formatNumber(figures[figure], this.locale);
  }

  get appRating() {
    return this.formatBasicNumber("appRating");
  }

  get tarvikShieldProtection() {
    return formatCurrencyWhole(figures.tarvikShieldProtection, currency, this.locale);
  }

  /** "$10K" */
  get tarvikShieldProtectionShort() {
    return this.formatShort(figures.tarvikShieldProtection, { style: "currency", currency });
  }

  get luggagePricePerDay() {
    return formatCurrency(figures.luggagePricePerDay, currency, this.locale);
  }

  get lowestPricePerDay() {
    return formatCurrency(figures.lowestPricePerDay, currency, this.locale);
  }

  get numAppReviews() {
    return this.formatBasicNumber("numAppReviews");
  }

  get numAppReviewsBaseline() {
    return this.formatBasicNumber("numAppReviewsBaseline");
  }

  get numAppReviewsVariant() {
    return this.formatBasicNumber("numAppReviewsVariant");
  }

  get numCities() {
    return this.formatBasicNumber("numCities");
  }

  get numCustomers() {
    return this.formatBasicNumber("numCustomers");
  }

  get numLocations() {
    return this.formatBasicNumber("numLocations");
  }

  get numGuides() {
    return this.formatBasicNumber("numGuides");
  }

  /** "2M" */
  get numBagsStored() {
    return this.formatShort(figures.numBagsStored, { style: "decimal" });
  }

  get pricePerPackage() {
    return formatCurrencyWhole(figures.pricePerPackage, currency, this.locale);
  }

  get pricePerPackageDecimal() {
    return formatCurrency(figures.pricePerPackage, currency, this.locale);
  }

  private formatShort(value: number, style: Intl.NumberFormatOptions) {
    const options = { ...style, notation: "compact", compactDisplay: "short" } as const;
    return intlNumberFormat({ locale: this.locale, options }).format(value);
  }
}

export function useTarvikGlobalValues(): TarvikGlobalValues {
  const { language } = useTranslation().i18n;
  return useMemo(() => new TarvikGlobalValues(language), [language]);
}
