import { createZustandStore } from "@tarvik/storage/createZustandStore";

interface MarketingConsent {
  /** Null until the customer has been asked. */
  allowsEmails: boolean | null;
}

export const useMarketingConsent = createZustandStore<MarketingConsent>({
  name: "useMarketingConsent",
  initializer: () => ({ allowsEmails: null }),
});
