import { DEFAULT_config } from "@tarvik/config/baseConfig";

/** Our own host for short links. */
export const DEFAULT_APPSFLYER_HOST = new URL(DEFAULT_config.shortLinks.url).host;

export const APPSFLYER_BRANDED_DOMAINS = [DEFAULT_APPSFLYER_HOST];

/** Our subdomain at the attribution service. */
export const APPSFLYER_ONELINK_SUBDOMAINS = [
  process.env.EXPO_PUBLIC_ONELINK_SUBDOMAIN || "tarvik.onelink.me",
];

export const APPSFLYER_DOMAINS = [...APPSFLYER_ONELINK_SUBDOMAINS, ...APPSFLYER_BRANDED_DOMAINS];
