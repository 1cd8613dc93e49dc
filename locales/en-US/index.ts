import type { CatalogLoader } from "../catalogLoader";
import { englishTables } from "./tables";

export const englishCatalogLoader: CatalogLoader = Object.fromEntries(
  Object.entries(englishTables).map(([namespace, table]) => [namespace, async () => table]),
);
