import type { CatalogLoader } from "../catalogLoader";

export const spanishCatalogLoader: CatalogLoader = {};
