import type { CatalogLoader } from "./catalogLoader";
import { germanCatalogLoader } from "./de-DE";
import { englishCatalogLoader } from "./en-US";
import { spanishCatalogLoader } from "./es-ES";
import { frenchCatalogLoader } from "./fr-FR";
import { italianCatalogLoader } from "./it-IT";
import { japaneseCatalogLoader } from "./ja-JP";
import { koreanCatalogLoader } from "./ko-KR";
import { polishCatalogLoader } from "./pl-PL";
import { portugueseCatalogLoader } from "./pt-PT";
import { russianCatalogLoader } from "./ru-RU";
import { chineseCatalogLoader } from "./zh-CN";

export type { CatalogLoader, CatalogTable, Namespace } from "./catalogLoader";
export { englishTables } from "./en-US/tables";

export const catalogLoaders: Record<string, CatalogLoader> = {
  "de-DE": germanCatalogLoader,
  "en-US": englishCatalogLoader,
  "es-ES": spanishCatalogLoader,
  "fr-FR": frenchCatalogLoader,
  "it-IT": italianCatalogLoader,
  "ja-JP": japaneseCatalogLoader,
  "ko-KR": koreanCatalogLoader,
  "pl-PL": polishCatalogLoader,
  "pt-PT": portugueseCatalogLoader,
  "ru-RU": russianCatalogLoader,
  "zh-CN": chineseCatalogLoader,
};
