import type { CatalogLoader } from "../catalogLoader";

export const russianCatalogLoader: CatalogLoader = {};
