import { Config } from "@tarvik/config/config";

/**
 * Whether an address is one of the website's legal pages, over an encrypted connection. Other pages
 * of the site may lead to the web app, where a guest could sign in.
 */
export function isLegalPage(address: string) {
  try {
    const { origin, protocol, pathname } = new URL(address);
    const isOnSite = protocol === "https:" && origin === new URL(Config.apps.customer).origin;
    return isOnSite && /^(\/[a-z]{2}(-[a-z]{2})?)?\/legal(\/|$)/i.test(pathname);
  } catch {
    return false;
  }
}
