import type { AsYouType, parsePhoneNumberFromString, PhoneNumber } from "libphonenumber-js/min";

export interface PhoneLibrary {
  AsYouType: typeof AsYouType;
  parsePhoneNumber: typeof parsePhoneNumberFromString;
  /** An example of a mobile number in this country, if the library has one. */
  exampleNumber(country: string): PhoneNumber | undefined;
}

export interface PhoneLibrarySource {
  /** Available at once on phones. Browsers load it while the screen already shows. */
  current?: PhoneLibrary;
  load(): Promise<PhoneLibrary>;
}
