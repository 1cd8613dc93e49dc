import { Config } from "@tarvik/config/config";
import { APPSFLYER_DOMAINS } from "@tarvik/deep-links/domains";

const ownHosts = () => [
  ...[Config.apps.customer, Config.apps.marketing].map((app) => new URL(app).host),
  ...APPSFLYER_DOMAINS,
];

/**
 * Returns the path in this app that an address from outside leads to, or nothing if it leads
 * elsewhere. Never give the router the address itself: it might open it in the browser.
 */
export function toInAppPath(address: unknown): string | undefined {
  if (typeof address !== "string") return undefined;
  // Browsers ignore control characters, so for them "/\t/evil.com" leads to another host.
  const text = address.replace(/\p{Cc}/gu, "").trim();
  // So do "//evil.com" and "/\evil.com".
  if (text.startsWith("/")) return /[/\\]{2}|\\/.test(withoutQuery(text)) ? undefined : text;
  try {
    const url = new URL(text);
    const isOwn = /^https?:$/.test(url.protocol) && ownHosts().includes(url.host);
    if (isOwn) return toInAppPath(url.pathname + url.search);
    // Addresses with the app's own scheme have no host. What is parsed as one begins the path.
    if (url.protocol !== "tarvik:") return undefined;
    return toInAppPath((url.host && `/${url.host}`) + (url.pathname || "/") + url.search);
  } catch {
    return undefined;
  }
}

/**
 * For reports: they get only the path, because queries can hold one-time codes, tokens and nonces.
 */
export const withoutQuery = (address: unknown) => String(address).split(/[?#]/)[0] ?? "";
