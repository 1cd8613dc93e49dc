import { ProductType } from "@/api/enums";

export interface ProductLine {
  type: ProductType;
  quantity: number;
  /** The lowest quantity that may be chosen. */
  min?: number;
}

/** The sizes of bags in the order in which they are offered. */
export const BAG_TYPES = [
  ProductType.BagCompact,
  ProductType.BagStandard,
  ProductType.BagOddsize,
] as const;

export function getTotalProductAmount(
  products?: readonly { quantity?: number | null }[] | null,
): number {
  return (products ?? []).reduce((sum, { quantity }) => sum + (quantity ?? 0), 0);
}

const productParams = new Set([
  "bags",
  "compactBags",
  "oddsizeBags",
  "standardBags",
  "largeLockers",
  "mediumLockers",
  "smallLockers",
  "extraLargeLockers",
]);

export function stripProductParams<Params extends object>(params: Params): Partial<Params> {
  return Object.fromEntries(
    Object.entries(params).filter(([name]) => !productParams.has(name)),
  ) as Partial<Params>;
}

export type AvailableProducts = readonly ({ type?: ProductType | null } | null)[] | null;

/** A store whose products aren't known takes every size. */
export function isProductAccepted(type: ProductType, available?: AvailableProducts) {
  return !available || available.some((product) => product?.type === type);
}

interface QuantityChange {
  type: ProductType;
  quantity: number;
  availableProducts?: AvailableProducts;
  canBeZero?: boolean;
}

function withQuantity(items: readonly ProductLine[], type: ProductType, quantity: number) {
  return items.some((item) => item.type === type)
    ? items.map((item) => (item.type === type ? { ...item, quantity } : item))
    : [...items, { type, quantity }];
}

/**
 * The list after a counter was moved. Taking away the last bag puts one of the next size
 * that the store accepts in its place; where there is none, the last bag stays.
 */
export function changeQuantity(
  items: readonly ProductLine[],
  { type, quantity, availableProducts, canBeZero = false }: QuantityChange,
): ProductLine[] {
  const changed = withQuantity(items, type, quantity);
  if (canBeZero || getTotalProductAmount(changed) > 0) return changed;
  const next = changed.find(
    (item) => item.type !== type && isProductAccepted(item.type, availableProducts),
  );
  return next ? withQuantity(changed, next.type, 1) : withQuantity(items, type, 1);
}
