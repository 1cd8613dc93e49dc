import type { CatalogLoader } from "../catalogLoader";

export const chineseCatalogLoader: CatalogLoader = {};
