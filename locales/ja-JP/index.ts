import type { CatalogLoader } from "../catalogLoader";

export const japaneseCatalogLoader: CatalogLoader = {};
