import type { CatalogLoader } from "../catalogLoader";

export const spanishCatalogLoader: CatalogLoader = {
  customer: () => import("./customer.json"),
  shared: () => import("./shared.json"),
  map: () => import("./map.json"),
  "rn-app": () => import("./rn-app.json"),
  payments: () => import("./payments.json"),
  auth: () => import("./auth.json"),
  store: () => import("./store.json"),
  directions: () => import("./directions.json"),
  "file-manager": () => import("./file-manager.json"),
  "share-social": () => import("./share-social.json"),
  legal: () => import("./legal.json"),
  sendbird: () => import("./sendbird.json"),
};
