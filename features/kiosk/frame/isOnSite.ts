import { Config } from "@tarvik/config/config";

/** Whether an address belongs to the customer site, over an encrypted connection. */
export function isOnSite(address: string) {
  try {
    const { origin, protocol } = new URL(address);
    return protocol === "https:" && origin === new URL(Config.apps.customer).origin;
  } catch {
    return false;
  }
}
