export enum MarketingConsentMethod {
  OptIn = "optIn",
  OptOut = "optOut",
}

const { OptIn, OptOut } = MarketingConsentMethod;

const OPT_OUT_COUNTRY = "US";
const OPT_IN_STATES = ["CT", "CO", "VA", "UT"];

/** Whether people must first agree to marketing e-mails, or get them until they object. */
export function useMarketingConsentMethod(
  location: { country?: string; region?: string } | null | undefined,
) {
  if (location?.country !== OPT_OUT_COUNTRY || !location.region) return OptIn;
  return OPT_IN_STATES.includes(location.region) ? OptIn : OptOut;
}
