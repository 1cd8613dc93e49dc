import { Config } from "@tarvik/config/config";

/**
 * Whether an address is one of the customer site's legal pages, over an encrypted connection. Where
 * those stand, there is also the web app, in which a guest could sign in.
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
