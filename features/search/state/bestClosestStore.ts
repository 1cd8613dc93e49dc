import type { BasketProduct, ParsedStorageSpot } from "@/features/booking";
import { DisplayStatus } from "@tarvik/opening-hours/openingStatus";

/** How far people walk with their bags without minding, in metres. */
const NEAR = 350;
/** A better store must be less than this further away, in metres. */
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

/** Returns the closest open store, or a better one that is hardly further away. */
export function getBestClosestStore({
  stores,
  maximumDistance = NEAR,
}: {
  stores: readonly Candidate[];
  maximumDistance?: number;
}): BestStore | undefined {
  // A distance of 0 means that it is unknown.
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

/** Whether a store takes all these bags. A locker takes whatever fits into it. */
export const takesBags = (
  { isLocker, products }: Pick<ParsedStorageSpot, "isLocker" | "products">,
  bags: readonly BasketProduct[],
) =>
  isLocker ||
  bags.every(
    ({ type, quantity }) => quantity === 0 || products?.some((product) => product?.type === type),
  );
