import type { AsYouType, parsePhoneNumberFromString, PhoneNumber } from "libphonenumber-js/min";

export interface PhoneLibrary {
  AsYouType: typeof AsYouType;
  parsePhoneNumber: typeof parsePhoneNumberFromString;
  /** A mobile number of the country, when one is known. */
  exampleNumber(country: string): PhoneNumber | undefined;
}

export interface PhoneLibrarySource {
  /** There at once on a phone; the web build fetches it beside the screen. */
  current?: PhoneLibrary;
  load(): Promise<PhoneLibrary>;
}
