import type { Basket, ParsedStorageSpot } from "@/features/booking";
import { isOpenAtTime } from "@tarvik/opening-hours/openingHours";
import { DisplayStatus } from "@tarvik/opening-hours/openingStatus";
import {
  parseOpeningHours,
  parseOpeningHoursExceptions,
} from "@tarvik/opening-hours/parseOpeningHours";

import { takesBags } from "../state/bestClosestStore";

/** The properties that decide. */
export type Candidate = Pick<
  ParsedStorageSpot,
  | "displayStatus"
  | "isLocker"
  | "isStoreOpen"
  | "openingHourExceptions"
  | "openingHours"
  | "products"
>;
type Stay = Pick<Basket, "checkIn" | "checkOut" | "products" | "hasChangedDates">;

const full: unknown[] = [DisplayStatus.OutOfCapacity, DisplayStatus.MaxDaysExceeded];

/**
 * Returns the first store in the list that takes these bags and is open at both ends of the stay.
 * People who have chosen no dates probably want to leave their bags now. For them, a store that is
 * open now comes first.
 */
export function findFirstChoice<Store extends Candidate>(stores: Iterable<Store>, stay: Stay) {
  let closed: Store | undefined;
  for (const store of stores) {
    if (!(stay.hasChangedDates || store.isStoreOpen || !closed) || !isFit(store, stay)) continue;
    if (stay.hasChangedDates || store.isStoreOpen) return store;
    closed = store;
  }
  return closed;
}

function isFit(store: Candidate, { checkIn, checkOut, products }: Stay) {
  if (store.isLocker || full.includes(store.displayStatus)) return false;
  if (!takesBags(store, products)) return false;
  const openingHours = parseOpeningHours(store.openingHours);
  const exceptions = parseOpeningHoursExceptions(store.openingHourExceptions);
  return [checkIn, checkOut].every((time) => isOpenAtTime(time, openingHours, exceptions));
}
