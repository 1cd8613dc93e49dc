import type { AsYouType, parsePhoneNumberFromString } from "libphonenumber-js/min";

export interface PhoneLibrary {
  AsYouType: typeof AsYouType;
  parsePhoneNumber: typeof parsePhoneNumberFromString;
  /** A mobile number of the country as people there write it; empty when none is known. */
  exampleNumber(country: string): string;
}

export interface PhoneLibrarySource {
  /** There at once on a phone; the web build fetches it beside the screen. */
  current?: PhoneLibrary;
  load(): Promise<PhoneLibrary>;
}
