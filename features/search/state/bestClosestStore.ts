import type { BasketProduct, ParsedStorageSpot } from "@/features/booking";
import { DisplayStatus } from "@tarvik/opening-hours/openingStatus";

/** In metres: what people walk with their bags without thinking about it. */
const NEAR = 350;
/** A better store is worth less than that in further metres. */
const DETOUR = 250;

type Candidate = Pick<
  ParsedStorageSpot,
  "id" | "displayStatus" | "distance" | "hasTarvikPremiumStatus"
>;

interface BestStore {
  id: string;
  closestDistance: number;
  isClosest: boolean;
}

/** The closest open store, or a better one that is hardly further. */
export function getBestClosestStore({
  stores,
  maximumDistance = NEAR,
}: {
  stores: readonly Candidate[];
  maximumDistance?: number;
}): BestStore | undefined {
  // Stores that come without a distance carry 0.
  const near = stores
    .filter(({ displayStatus }) => displayStatus === DisplayStatus.Open)
    .sort((one, other) => one.distance - other.distance);
  const [closest] = near;
  if (!closest || closest.distance === 0 || closest.distance > maximumDistance) return undefined;
  const premium = near.find(({ hasTarvikPremiumStatus }) => hasTarvikPremiumStatus);
  const isWorthIt =
    premium && premium.distance <= maximumDistance && premium.distance - closest.distance < DETOUR;
  const { id } = isWorthIt ? premium : closest;
  return { id, closestDistance: closest.distance, isClosest: id === closest.id };
}

/** Whether a store keeps each of these bags; a locker keeps what fits in. */
export const takesBags = (
  { isLocker, products }: Pick<ParsedStorageSpot, "isLocker" | "products">,
  bags: readonly BasketProduct[],
) =>
  isLocker ||
  bags.every(
    ({ type, quantity }) => quantity === 0 || products?.some((product) => product?.type === type),
  );
