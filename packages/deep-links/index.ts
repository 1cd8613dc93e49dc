export {
  deliverDeepLinks,
  fireFoundLink,
  forwardAndroidDeviceTokenForUninstalls,
  initializeDeepLinkListener,
  setupDeepLinkDomains,
} from "./deepLinks";
export * from "./domains";
export { generateDeepLink, OpenAppStore } from "./generateDeepLink";
export { getReferralLink } from "./getReferralLink";
export { getStoreLink } from "./getStoreLink";
export type { FoundLink } from "./types";
