import { CommonFeatureFlag } from "@tarvik/flags/commonFeatureFlag";

import { DEFAULT_config } from "./baseConfig";
import { getDevelopmentMachine } from "./developmentMachine";
import { ConfigValue, Feature, OWN_PAGES } from "./keys";
import { SANDBOX_KIOSK_CODE } from "./sandboxKioskCode";
import type { AppConfig } from "./types";

declare global {
  /** Set by the page of a browser test, so that several tests can run on sandboxes of their own. */
  var tarvikSandboxUrl: string | undefined;
}

const sandboxOfMachine = () => `http://${getDevelopmentMachine() || "localhost"}:4000`;

/** The settings for the sandbox: the local back end at `address` replaces all outside services. */
export function sandboxConfig(address: string | undefined): AppConfig {
  const url = (globalThis.tarvikSandboxUrl || address || sandboxOfMachine()).replace(/\/+$/, "");
  return {
    ...DEFAULT_config,
    domain: new URL(url).hostname,
    googleMaps: { ...DEFAULT_config.googleMaps, key: "sandbox", url },
    mapTiles: { url: `${url}/tiles/{z}/{x}/{y}.png`, attribution: "" },
    pictures: { url: `${url}/pictures` },
    // With "prod", pictures are really uploaded, so that people see the bags that they have
    // photographed.
    uploadcare: {
      ...DEFAULT_config.uploadcare,
      publicKey: "sandbox",
      env: "prod",
      url: `${url}/upload/`,
    },
    ownPages: OWN_PAGES,
    cardService: { url: `${url}/card-service` },
    apis: { tarvik: url },
    shortLinks: { url },
    apps: { customer: url, marketing: url, partner: url, packages: url },
    // Browsers only record events, for the development page. Phones would send them, so they get no
    // key.
    segment: {
      ...DEFAULT_config.segment,
      writeKey: process.env.EXPO_OS === "web" ? "sandbox" : "",
    },
    featureFlags: {
      sdkKey: "",
      isAutoExposureTrackingEnabled: false,
      variants: { [Feature.Pusher]: "on", [Feature.Lockers]: "on", [Feature.Sendbird]: "on" },
    },
    pusher: { appKey: "sandbox", cluster: "", url },
    sendbird: {
      appId: "sandbox",
      customApiHost: url,
      customWebSocketHost: url.replace(/^http/, "ws"),
    },
    configCat: {
      key: "",
      flagOverrides: {
        [CommonFeatureFlag.DirectPaymentsEnabled]: true,
        [ConfigValue.LoyaltyProgramCouponCodes]: "LOYAL15",
        [CommonFeatureFlag.ReservationChatTranslation]: true,
      },
    },
    bookAgainCoupon: "BOOKAGAIN",
    stripeTerminalLocations: { USD: "sandbox", EUR: "sandbox" },
    kioskAccessCode: DEFAULT_config.kioskAccessCode || SANDBOX_KIOSK_CODE,
  };
}
