import { DEFAULT_config } from "@tarvik/config/baseConfig";

/** The branded host of all short links. */
export const DEFAULT_APPSFLYER_HOST = new URL(DEFAULT_config.shortLinks.url).host;

export const APPSFLYER_BRANDED_DOMAINS = [DEFAULT_APPSFLYER_HOST];

/** The app's name on the attribution service's own link domain. */
export const APPSFLYER_ONELINK_SUBDOMAINS = [
  process.env.EXPO_PUBLIC_ONELINK_SUBDOMAIN || "tarvik.onelink.me",
];

export const APPSFLYER_DOMAINS = [...APPSFLYER_ONELINK_SUBDOMAINS, ...APPSFLYER_BRANDED_DOMAINS];
