import { appTranslator } from "@tarvik/i18n/appTranslator";
import type { TextKey } from "@tarvik/i18n/textKeys";
import { isKeyOf } from "@tarvik/utils/isKeyOf";

import type { ProductType } from "@/api/enums";

const names = {
  BAG_STANDARD: "bagStandard",
  BAG_COMPACT: "bagCompact",
  BAG_ODDSIZE: "bagOddsize",
  LOCKER_SMALL: "lockerSmall",
  LOCKER_MEDIUM: "lockerMedium",
  LOCKER_LARGE: "lockerLarge",
  LOCKER_EXTRALARGE: "lockerExtraLarge",
} as const satisfies Record<ProductType, string>;

const descriptions: Partial<Record<ProductType, TextKey>> = {
  BAG_COMPACT: "customer:products.getTranslatedProductDescription.bagCompact2",
  BAG_STANDARD: "customer:products.getTranslatedProductDescription.bagStandard2",
  BAG_ODDSIZE: "customer:products.getTranslatedProductDescription.bagOddsize",
};

/** The name of a size, such as "Regular". */
export function getTranslatedProductName(type: string) {
  if (!isKeyOf(type, names)) return undefined;
  return appTranslator.t(`customer:products.getTranslatedProductName.${names[type]}`);
}

/** Describes what fits a size, or says that the store doesn't take it. */
export function getTranslatedProductDescription(type: ProductType, isExcluded = false) {
  if (isExcluded) {
    return appTranslator.t("customer:products.getTranslatedProductDescription.excludedProduct");
  }
  const key = descriptions[type];
  return key ? appTranslator.t(key) : "";
}

/** A number of bags as a text, such as "2 Regular bags". */
export function getTranslatedProductAmount(type: string, count: number) {
  if (!isKeyOf(type, names)) return undefined;
  return appTranslator.t(`customer:products.getTranslatedProductAmount.${names[type]}`, { count });
}
