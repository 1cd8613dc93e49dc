import { DEFAULT_config, conversionEndpoint, switchedOn, webDomain } from "./baseConfig";
import type { AppConfig } from "./types";

const webApp = `https://${webDomain}`;
const api = process.env.EXPO_PUBLIC_API_URL || `https://api.${webDomain}`;

export const PRODUCTION_config: AppConfig = {
  ...DEFAULT_config,
  id: "PRODUCTION",
  devMode: false,
  domain: webDomain,
  cookieDomain: webDomain,
  apis: { tarvik: api },
  apps: {
    customer: webApp,
    marketing: webApp,
    partner: `https://partner.${webDomain}`,
    packages: webApp,
  },
  payment: {
    ...DEFAULT_config.payment,
    stripePublishableKey: process.env.EXPO_PUBLIC_STRIPE_KEY ?? "",
    stripeConnectedAccountId: {
      EUR: process.env.EXPO_PUBLIC_STRIPE_ACCOUNT_EUR ?? "",
      GBP: process.env.EXPO_PUBLIC_STRIPE_ACCOUNT_GBP ?? "",
    },
    braintreeTokenizationKey: process.env.EXPO_PUBLIC_BRAINTREE_KEY ?? "",
    env: "prod",
  },
  intercom: {
    ...DEFAULT_config.intercom,
    appId: process.env.EXPO_PUBLIC_INTERCOM_APP_ID ?? "",
    apiKey: process.env.EXPO_PUBLIC_INTERCOM_API_KEY ?? "",
  },
  datadog: {
    ...DEFAULT_config.datadog,
    env: "prod",
    enabled: true,
    tracingOrigins: [api],
    sampleRate: 50,
  },
  segment: {
    writeKey: process.env.EXPO_PUBLIC_SEGMENT_KEY ?? "",
    debug: false,
    logger: false,
    cdnURL: `https://cdn.events.${webDomain}`,
    proxy: `https://api.events.${webDomain}/v1`,
  },
  sendbird: { appId: process.env.EXPO_PUBLIC_SENDBIRD_APP_ID ?? "" },
  configCat: { key: process.env.EXPO_PUBLIC_CONFIGCAT_KEY ?? "" },
  reserveWithGoogle: {
    ...DEFAULT_config.reserveWithGoogle,
    conversionEndpoint: conversionEndpoint("/maps/conversion/collect"),
  },
  uploadcare: { ...DEFAULT_config.uploadcare, env: "prod" },
  pusher: { ...DEFAULT_config.pusher, appKey: process.env.EXPO_PUBLIC_PUSHER_KEY ?? "" },
  firebase: {
    ...DEFAULT_config.firebase,
    appConfig: { ...DEFAULT_config.firebase.appConfig, authDomain: `auth.${webDomain}` },
  },
  featureFlags: {
    ...DEFAULT_config.featureFlags,
    isAutoExposureTrackingEnabled: true,
    variants: switchedOn({
      chatKey: process.env.EXPO_PUBLIC_SENDBIRD_APP_ID,
      realtimeKey: process.env.EXPO_PUBLIC_PUSHER_KEY,
    }),
  },
  stripeTerminalLocations: {
    USD: process.env.EXPO_PUBLIC_STRIPE_TERMINAL_USD ?? "",
    EUR: process.env.EXPO_PUBLIC_STRIPE_TERMINAL_EUR ?? "",
  },
};
