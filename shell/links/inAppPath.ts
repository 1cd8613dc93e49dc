import { Config } from "@tarvik/config/config";
import { APPSFLYER_DOMAINS } from "@tarvik/deep-links/domains";

const ownHosts = () => [
  ...[Config.apps.customer, Config.apps.marketing].map((app) => new URL(app).host),
  ...APPSFLYER_DOMAINS,
];

/**
 * The path to open for an address that came from outside, or nothing when it leads elsewhere. A
 * router may hand a full address to the browser, so only paths of this app go on.
 */
export function toInAppPath(address: unknown): string | undefined {
  if (typeof address !== "string") return undefined;
  // Browsers overlook control characters: "/\t/evil.com" is another host.
  const text = address.replace(/\p{Cc}/gu, "").trim();
  // So are "//evil.com" and "/\evil.com".
  if (text.startsWith("/")) return /[/\\]{2}|\\/.test(withoutQuery(text)) ? undefined : text;
  try {
    const url = new URL(text);
    const isOwn = /^https?:$/.test(url.protocol) && ownHosts().includes(url.host);
    if (isOwn) return toInAppPath(url.pathname + url.search);
    // The app's own scheme has no host: what stands in its place begins the path.
    if (url.protocol !== "tarvik:") return undefined;
    return toInAppPath((url.host && `/${url.host}`) + (url.pathname || "/") + url.search);
  } catch {
    return undefined;
  }
}

/** Addresses carry one-time codes, tokens and nonces; reports get the path alone. */
export const withoutQuery = (address: unknown) => String(address).split(/[?#]/)[0] ?? "";
