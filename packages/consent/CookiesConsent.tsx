import type { ConsentProps } from "./CookiesConsentManager";

/** Phones ask nothing: everything is allowed there from the start. */
export function CookiesConsent(_props: ConsentProps) {
  return null;
}
