import type { englishTables } from "./en-US/tables";

export type Namespace = keyof typeof englishTables;

export interface CatalogTable {
  [key: string]: string | CatalogTable;
}

/**
 * Loads one language table by table, for example
 * `{ customer: () => import("./customer.json"), ... }`. The paths must be written out:
 * the bundler makes a file of its own of each, which is fetched when the language is chosen.
 */
export type CatalogLoader = {
  [Name in Namespace]?: () => Promise<CatalogTable | { default: CatalogTable }>;
};
