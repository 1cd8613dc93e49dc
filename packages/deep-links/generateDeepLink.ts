/*
 * Builds the links that are shared from the apps. The path is first put under the base path of its
 * app, and the result is used twice: as the value that the app receives, and as the web address
 * for people without the app. Campaign and sender go into the query for the attribution service,
 * and the campaign also into the web address.
 */
import { Config } from "@tarvik/config/config";
import { App } from "@tarvik/utils/app";

import { DEFAULT_APPSFLYER_HOST } from "./domains";

/**
 * Whether a link opens the app store if the app isn't installed. Otherwise, it opens our web page.
 */
export enum OpenAppStore {
  Always = "always",
  MobileOnly = "mobile_only",
  Never = "never",
}

interface LinkAttributes {
  app: App;
  /** A path in the app. It may have a query. */
  path?: string;
  attributionParams: {
    utmSource: string;
    utmCampaign: string;
    utmMedium?: string;
    utmTerm?: string;
    utmContent?: string;
  };
  user?: { id: string };
}

interface Target {
  template: string;
  /**
   * A function, so that `Config` is read when a link is made and not when this module loads.
   */
  site: () => string;
  basePath: string;
}

const TARGETS: Record<App, Target> = {
  [App.Customer]: { template: "/A49J/", site: () => Config.apps.customer, basePath: "/s" },
  [App.Partner]: { template: "/P7QD/", site: () => Config.apps.partner, basePath: "" },
  [App.Packages]: { template: "/K2MX/", site: () => Config.apps.customer, basePath: "/packages" },
};

/**
 * Makes a short link that opens the app at a path, and tells the attribution service who has sent
 * it.
 */
export function generateDeepLink(
  { app, path, attributionParams, user }: LinkAttributes,
  options: { open_app_store?: OpenAppStore } = {},
) {
  const target = TARGETS[app];
  // The types rule this out, but a value from untyped data could still get here.
  if (!target) throw new Error("Invalid app");
  const { utmSource, utmCampaign, utmMedium, utmTerm, utmContent } = attributionParams;
  const inAppPath = withBasePath(path, target.basePath);

  const fallback = new URL(inAppPath, target.site());
  const ownParams = Object.fromEntries(fallback.searchParams);
  // The path's own parameters come last and win. With `utmSource` "share" and the path
  // "/x?utm_source=mail", the web address says "mail", while `pid` below stays "share".
  fallback.search = new URLSearchParams({
    utm_source: utmSource,
    utm_campaign: utmCampaign,
    ...(utmMedium && { utm_medium: utmMedium }),
    ...(utmTerm && { utm_term: utmTerm }),
    ...(utmContent && { utm_content: utmContent }),
    ...ownParams,
  }).toString();

  const query = new URLSearchParams({
    deep_link_value: inAppPath,
    pid: utmSource,
    c: utmCampaign,
    ...(user && { cuid: user.id }),
  });
  const openAppStore = options.open_app_store || OpenAppStore.MobileOnly;
  // `Always` sets neither parameter, so such a link names no web page.
  if (openAppStore === OpenAppStore.Never) query.set("af_r", fallback.href);
  if (openAppStore === OpenAppStore.MobileOnly) query.set("af_web_dp", fallback.href);
  return `https://${DEFAULT_APPSFLYER_HOST}${target.template}?${query}`;
}

function withBasePath(path = "", basePath: string) {
  const base = basePath.replace(/^\//, "");
  const inner = path.replace(/^\//, "");
  // The slash matters: for the base "s", "s/confirmation/R1" is within it and isn't prefixed
  // again, but "settings" isn't and becomes "/s/settings".
  const isWithin = inner === base || inner.startsWith(`${base}/`);
  const rest = base && isWithin ? inner.slice(base.length).replace(/^\//, "") : inner;
  return `/${[base, rest].filter(Boolean).join("/")}`;
}
