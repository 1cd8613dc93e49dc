import { Config } from "./config";
import type { OWN_PAGES } from "./keys";

/**
 * Whether a page exists to which the app would lead. The web host answers every other address with
 * the app itself, which then says "Page not found".
 */
export const hasOwnPage = (page: (typeof OWN_PAGES)[number]) => Config.ownPages.includes(page);
