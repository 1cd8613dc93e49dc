import type { CatalogLoader } from "../catalogLoader";

export const italianCatalogLoader: CatalogLoader = {};
