import type { CatalogLoader } from "../catalogLoader";

export const germanCatalogLoader: CatalogLoader = {};
