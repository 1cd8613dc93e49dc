import type { AttributionSdk } from "./types";

/** No link ever arrives by itself; `fireFoundLink` plays one. */
export const attribution: AttributionSdk = {
  registerDomains: async () => {},
  onFoundLink: () => {},
  forwardPushToken: async () => {},
};
