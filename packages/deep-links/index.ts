export {
  deliverDeepLinks,
  fireFoundLink,
  forwardAndroidDeviceTokenForUninstalls,
  initializeDeepLinkListener,
  setupDeepLinkDomains,
} from "./deepLinks";
export * from "./domains";
export { generateDeepLink, OpenAppStore } from "./generateDeepLink";
export type { FoundLink } from "./types";
