export { CookiesConsent } from "./CookiesConsent";
export { isInEUTimezone } from "./euTest";
export { LegalLinks } from "./legalLinks";
export { useCookiePreferences } from "./useCookiePreferences";
export { MarketingConsentMethod, useMarketingConsentMethod } from "./useMarketingConsentMethod";
