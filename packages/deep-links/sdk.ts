import type { AttributionSdk } from "./types";

/**
 * Browsers have no attribution service, so no link ever arrives. `fireFoundLink` can simulate one.
 */
export const attribution: AttributionSdk = {
  registerDomains: async () => {},
  onFoundLink: () => {},
  forwardPushToken: async () => {},
};
