import type { CountryCode, PhoneNumber } from "libphonenumber-js/min";

import type { PhoneLibrary } from "./types";

export interface PhoneNumberValue {
  /** In E.164 form: plus sign, calling code, national number. */
  number: string;
  country: string;
  /** Digits only. */
  nationalNumber: string;
  countryCallingCode?: string;
  carrierCode?: string;
  ext?: string;
  valid: boolean;
}

export function parseStoredNumber(library: PhoneLibrary, stored: string) {
  if (!stored) return undefined;
  return library.parsePhoneNumber(stored.startsWith("+") ? stored : `+${stored}`);
}

/**
 * Reads typed text for the selected country. People also type their own calling
 * code without the plus, or "00" in front of it. Some countries' rules accept
 * that as a very long national number, so the length of their mobile numbers decides.
 */
function parseTypedNumber(
  library: PhoneLibrary,
  text: string,
  country: string,
): PhoneNumber | undefined {
  const formatter = new library.AsYouType(country as CountryCode);
  formatter.input(text);
  const number = formatter.getNumber();
  if (!number || text.includes("+")) return number;

  const digits = text.replace(/\D/g, "");
  const international = digits.startsWith("00")
    ? digits.slice(2)
    : digits.startsWith(number.countryCallingCode)
      ? digits
      : "";
  const reread = international ? library.parsePhoneNumber(`+${international}`) : undefined;
  if (!reread?.isValid()) return number;

  const usual = library.exampleNumber(country)?.nationalNumber.length ?? 0;
  const oddity = ({ nationalNumber }: PhoneNumber) => Math.abs(nationalNumber.length - usual);
  return number.isValid() && oddity(number) <= oddity(reread) ? number : reread;
}

interface TypedNumber {
  text: string;
  country: string;
  defaultNumber: string;
}

export function toPhoneValue(
  library: PhoneLibrary,
  { text, country, defaultNumber }: TypedNumber,
): PhoneNumberValue | undefined {
  if (!text) return undefined;
  const parsed = parseTypedNumber(library, text, country);
  const nationalNumber = parsed?.nationalNumber || defaultNumber;
  if (!nationalNumber) return undefined;
  return {
    number: parsed?.number ?? defaultNumber,
    country: parsed?.country ?? country,
    nationalNumber,
    countryCallingCode: parsed?.countryCallingCode,
    carrierCode: parsed?.carrierCode,
    ext: parsed?.ext,
    valid: parsed?.isValid() ?? false,
  };
}
