import { COUNTRIES, type CountryEntry } from "@tarvik/i18n/countries";
import { getNameIn } from "@tarvik/i18n/getNameIn";

import type { SelectOption } from "../Picker/pickerState";

export type CountryOption = SelectOption<CountryEntry>;

/** Found by its calling code and its names: the English one, its own, and its reader's. */
export const countryToOption = (country: CountryEntry, locale?: string): CountryOption => ({
  id: country.code,
  label: `${country.name} (${country.native})`,
  alias: locale && getNameIn(locale, "region", country.code),
  callingCode: country.phone,
  value: country,
});

/** The catalog's first country stands in for one that it lacks. */
export function getSelectedCountry(code: string): CountryOption {
  return countryToOption(
    COUNTRIES.find((country) => country.code === code) ?? (COUNTRIES[0] as CountryEntry),
  );
}

/** Several countries share a calling code; not every number tells which of them it belongs to. */
export function findByCallingCode(callingCode: string | undefined) {
  return orderCountries(COUNTRIES, "").find(({ phone }) => String(phone) === callingCode)?.code;
}

/** The selected country, then the others by priority. */
export function orderCountries(countries: CountryEntry[], selected: string) {
  const rank = ({ code, priority }: CountryEntry) => (code === selected ? Infinity : priority);
  return [...countries].sort((a, b) => (rank(a) === rank(b) ? 0 : rank(b) > rank(a) ? 1 : -1));
}
