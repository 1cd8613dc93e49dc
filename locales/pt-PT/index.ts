import type { CatalogLoader } from "../catalogLoader";

export const portugueseCatalogLoader: CatalogLoader = {};
