import type { CatalogLoader } from "../catalogLoader";

export const frenchCatalogLoader: CatalogLoader = {};
