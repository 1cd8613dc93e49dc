import type { CatalogLoader } from "../catalogLoader";

export const koreanCatalogLoader: CatalogLoader = {};
