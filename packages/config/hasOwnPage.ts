import { Config } from "./config";
import type { OWN_PAGES } from "./keys";

/**
 * Whether the operator serves this page. If not, don't link to it: the web host would answer with
 * the app itself, which says "Page not found".
 */
export const hasOwnPage = (page: (typeof OWN_PAGES)[number]) => Config.ownPages.includes(page);
