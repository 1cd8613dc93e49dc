import { ProductType } from "@/api/enums";

interface ProductLine {
  type: ProductType;
  quantity: number;
}

/** The bags as route parameters, which carry them from screen to screen. */
export function getProductRouteParams(products: readonly ProductLine[]) {
  const quantityOf = (type: ProductType) =>
    products.find((product) => product.type === type)?.quantity;
  return {
    standardBags: quantityOf(ProductType.BagStandard),
    compactBags: quantityOf(ProductType.BagCompact),
    oddsizeBags: quantityOf(ProductType.BagOddsize),
  };
}
