import type { CatalogLoader } from "../catalogLoader";

export const polishCatalogLoader: CatalogLoader = {};
