import type { ConsentProps } from "./CookiesConsentManager";

/** The phone asks nothing: every consent is granted there from the start. */
export function CookiesConsent(_props: ConsentProps) {
  return null;
}
