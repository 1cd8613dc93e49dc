import { Config } from "@tarvik/config/config";

/** A link to a store's page. */
export function getStoreLink(storeId: string) {
  const link = new URL("/share", Config.shortLinks.url);
  link.searchParams.set("locationId", storeId);
  return link.href;
}
