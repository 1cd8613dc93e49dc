import { ProductType } from "@/api/enums";
import type { RouteParams } from "@tarvik/navigation/useRouteParams";

/** The sizes of doors, smallest first, with their names in routes, replies and pictures. */
export const LOCKER_SIZES = [
  { type: ProductType.LockerSmall, key: "small", letter: "S", param: "smallLockers" },
  { type: ProductType.LockerMedium, key: "medium", letter: "M", param: "mediumLockers" },
  { type: ProductType.LockerLarge, key: "large", letter: "L", param: "largeLockers" },
  {
    type: ProductType.LockerExtralarge,
    key: "extraLarge",
    letter: "XL",
    param: "extraLargeLockers",
  },
] as const;

export type LockerType = (typeof LOCKER_SIZES)[number]["type"];
export type FreeDoors = Record<(typeof LOCKER_SIZES)[number]["key"], number>;

type LockerAvailability = readonly ({ count?: number | null; size?: string | null } | null)[];

export function countFreeDoors(entries: LockerAvailability | null | undefined): FreeDoors {
  const free = { small: 0, medium: 0, large: 0, extraLarge: 0 };
  for (const entry of entries ?? []) {
    const size = LOCKER_SIZES.find(({ letter }) => letter === entry?.size);
    if (size) free[size.key] = entry?.count ?? 0;
  }
  return free;
}

export interface SelectedLockers {
  type: LockerType;
  quantity: number;
}

/**
 * Reads the chosen doors from a link. Anybody can write one, so only whole, positive numbers count.
 */
export const readLockers = (params: RouteParams): SelectedLockers[] =>
  LOCKER_SIZES.map(({ type, param }) => {
    const count = Number(params[param]);
    return { type, quantity: Number.isInteger(count) && count > 0 ? count : 0 };
  });

export const toLockerParams = (lockers: readonly SelectedLockers[]) =>
  Object.fromEntries(
    LOCKER_SIZES.map(({ type, param }) => [
      param,
      lockers.find((each) => each.type === type)?.quantity ?? 0,
    ]),
  );

/** Limits the chosen doors to those that are still free. */
export const limitToFree = (lockers: readonly SelectedLockers[], free: FreeDoors) =>
  lockers.map(({ type, quantity }) => {
    const size = LOCKER_SIZES.find((each) => each.type === type);
    return { type, quantity: Math.min(quantity, size ? free[size.key] : 0) };
  });
