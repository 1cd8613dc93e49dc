import examples from "libphonenumber-js/examples.mobile.json";
import {
  AsYouType,
  getExampleNumber,
  parsePhoneNumberFromString,
  type CountryCode,
} from "libphonenumber-js/min";

import type { PhoneLibrary } from "./types";

export const createPhoneLibrary = (): PhoneLibrary => ({
  AsYouType,
  parsePhoneNumber: parsePhoneNumberFromString,
  exampleNumber: (country) => getExampleNumber(country as CountryCode, examples),
});
