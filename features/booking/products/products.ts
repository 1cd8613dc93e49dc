import { ProductType } from "@/api/enums";

export interface ProductLine {
  type: ProductType;
  quantity: number;
  /** The lowest quantity that may be chosen. */
  min?: number;
}

/** The sizes of bags, in the order in which the app offers them. */
export const BAG_TYPES = [
  ProductType.BagCompact,
  ProductType.BagStandard,
  ProductType.BagOddsize,
] as const;

/** Whether a product is a locker door. All other products are bags. */
export const isLockerProduct = (product: { type?: string | null } | null) =>
  product?.type?.startsWith("LOCKER_") ?? false;

export function getTotalProductAmount(
  products?: readonly { quantity?: number | null }[] | null,
): number {
  return (products ?? []).reduce((sum, { quantity }) => sum + (quantity ?? 0), 0);
}

export const lockerParams = {
  smallLockers: ProductType.LockerSmall,
  mediumLockers: ProductType.LockerMedium,
  largeLockers: ProductType.LockerLarge,
  extraLargeLockers: ProductType.LockerExtralarge,
} as const;

/** The route's parameters that count products, each with the type that it counts. */
export const productParams = {
  standardBags: ProductType.BagStandard,
  compactBags: ProductType.BagCompact,
  oddsizeBags: ProductType.BagOddsize,
  ...lockerParams,
} as const;

/** Leaves out how many bags and lockers a route names. */
export function stripProductParams<Params extends object>(params: Params): Partial<Params> {
  return Object.fromEntries(
    Object.entries(params).filter(
      ([name]) => name !== "bags" && !Object.hasOwn(productParams, name),
    ),
  ) as Partial<Params>;
}

export type AvailableProducts = readonly ({ type?: ProductType | null } | null)[] | null;

/** Whether a store takes a size. If its products aren't known, it takes every size. */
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

function nextAccepted(
  items: readonly ProductLine[],
  type: ProductType,
  available?: AvailableProducts,
) {
  return [...items.map((item) => item.type), ...BAG_TYPES].find(
    (next) => next !== type && isProductAccepted(next, available),
  );
}

/**
 * The lowest number that can be chosen for a size. The last bag can only be removed if another size
 * can take its place.
 */
export function getMinQuantity(
  items: readonly ProductLine[],
  { type, availableProducts, canBeZero }: Omit<QuantityChange, "quantity">,
) {
  const min = items.find((item) => item.type === type)?.min ?? 0;
  if (canBeZero || nextAccepted(items, type, availableProducts)) return min;
  return getTotalProductAmount(withQuantity(items, type, 0)) > 0 ? min : Math.max(min, 1);
}

/**
 * Changes the number of bags of a size. If that removes the last bag, the next size gets one
 * instead.
 */
export function changeQuantity(
  items: readonly ProductLine[],
  { type, quantity, availableProducts, canBeZero }: QuantityChange,
): ProductLine[] {
  const changed = withQuantity(items, type, quantity);
  if (canBeZero || getTotalProductAmount(changed) > 0) return changed;
  const next = nextAccepted(items, type, availableProducts);
  return next ? withQuantity(changed, next, 1) : withQuantity(items, type, 1);
}
