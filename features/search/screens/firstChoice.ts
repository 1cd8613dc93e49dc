import type { Basket, ParsedStorageSpot } from "@/features/booking";
import { isOpenAtTime } from "@tarvik/opening-hours/openingHours";
import { OpeningStatus } from "@tarvik/opening-hours/openingStatus";
import {
  parseOpeningHours,
  parseOpeningHoursExceptions,
} from "@tarvik/opening-hours/parseOpeningHours";

type Stay = Pick<Basket, "checkIn" | "checkOut" | "products" | "hasChangedDates">;

const full = [OpeningStatus.OutOfCapacity, OpeningStatus.MaxDaysExceeded];

/** The first store of the list that takes these bags and is open at both ends of the stay. */
export function findFirstChoice(
  stores: ParsedStorageSpot[],
  { checkIn, checkOut, products }: Stay,
) {
  return stores.find((store) => {
    const { status } = store.openingInfo;
    if (store.isLocker || !status || full.includes(status)) return false;
    const takesBags = products.every(
      ({ type, quantity }) =>
        quantity === 0 || store.products?.some((product) => product?.type === type),
    );
    if (!takesBags) return false;
    const openingHours = parseOpeningHours(store.openingHours);
    const exceptions = parseOpeningHoursExceptions(store.openingHourExceptions);
    return [checkIn, checkOut].every((time) => isOpenAtTime(time, openingHours, exceptions));
}
