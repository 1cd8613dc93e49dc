import { Config } from "@tarvik/config/config";

/**
 * The path to open for an address that came from outside, or nothing when it leads elsewhere. A
 * router may hand a full address to the browser, so only paths of this app go on.
 */
export function toInAppPath(address: unknown) {
  if (typeof address !== "string") return undefined;
  const text = address.trim();
  // Browsers read a backslash as a slash: "/\evil.com" is another host.
  if (/^\/(?![/\\])/.test(text)) return text;
  if (text.startsWith("/")) return undefined;
  try {
    const url = new URL(text);
    const own = [Config.apps.customer, Config.apps.marketing].map((app) => new URL(app).host);
    if (url.protocol === "tarvik:") return `/${url.host}${url.pathname}${url.search}`;
    if (/^https?:$/.test(url.protocol) && own.includes(url.host)) {
      return toInAppPath(url.pathname + url.search);
    }
  } catch {
    // Not an address.
  }
  return undefined;
}

/** Addresses carry one-time codes, tokens and nonces; reports get the path alone. */
export const withoutQuery = (address: unknown) => String(address).split(/[?#]/)[0];
