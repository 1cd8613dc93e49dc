import { COUNTRIES, type CountryEntry } from "@tarvik/i18n/countries";
import { getNameIn } from "@tarvik/i18n/getNameIn";

import type { SelectOption } from "../Picker/pickerState";

export type CountryOption = SelectOption<CountryEntry>;

/**
 * An option for the list of countries. A search finds it by the calling code, and by the country's
 * name in English, in its own language and in the app's.
 */
export const countryToOption = (country: CountryEntry, locale?: string): CountryOption => ({
  id: country.code,
  label: `${country.name} (${country.native})`,
  alias: locale && getNameIn(locale, "region", country.code),
  callingCode: country.phone,
  value: country,
});

/** Returns the first country of the list if there is none with this code. */
export function getSelectedCountry(code: string): CountryOption {
  return countryToOption(
    COUNTRIES.find((country) => country.code === code) ?? (COUNTRIES[0] as CountryEntry),
  );
}

/**
 * For numbers that don't show their country: returns the one with the highest priority, as several
 * may share a calling code.
 */
export function findByCallingCode(callingCode: string | undefined) {
  return orderCountries(COUNTRIES, "").find(({ phone }) => String(phone) === callingCode)?.code;
}

/** Sorts the countries: first the selected one, then the others by priority. */
export function orderCountries(countries: CountryEntry[], selected: string) {
  const rank = ({ code, priority }: CountryEntry) => (code === selected ? Infinity : priority);
  return [...countries].sort((a, b) => (rank(a) === rank(b) ? 0 : rank(b) > rank(a) ? 1 : -1));
}
