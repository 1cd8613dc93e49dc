import type { Basket, ParsedStorageSpot } from "@/features/booking";
import { isOpenAtTime } from "@tarvik/opening-hours/openingHours";
import { DisplayStatus } from "@tarvik/opening-hours/openingStatus";
import {
  parseOpeningHours,
  parseOpeningHoursExceptions,
} from "@tarvik/opening-hours/parseOpeningHours";

import { takesBags } from "../state/bestClosestStore";

type Stay = Pick<Basket, "checkIn" | "checkOut" | "products" | "hasChangedDates">;

const full: unknown[] = [DisplayStatus.OutOfCapacity, DisplayStatus.MaxDaysExceeded];

/**
 * The first store of the list that takes these bags and is open at both ends of the stay.
 * Whoever has chosen no dates stands there with the bags: a store that is open now goes first.
 */
export function findFirstChoice(stores: ParsedStorageSpot[], stay: Stay) {
  const openNow = stay.hasChangedDates ? [] : stores.filter(({ isStoreOpen }) => isStoreOpen);
  return [...openNow, ...stores].find((store) => isFit(store, stay));
}

function isFit(store: ParsedStorageSpot, { checkIn, checkOut, products }: Stay) {
  if (store.isLocker || full.includes(store.displayStatus)) return false;
  if (!takesBags(store, products)) return false;
  const openingHours = parseOpeningHours(store.openingHours);
  const exceptions = parseOpeningHoursExceptions(store.openingHourExceptions);
  return [checkIn, checkOut].every((time) => isOpenAtTime(time, openingHours, exceptions));
}
