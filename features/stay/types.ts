import type { ParsedStorageSpot } from "@/features/booking";
import type { DateTime } from "@tarvik/utils/dateTime";

/** What limits a stay at a store: the sizes of bags that it takes, its hours and its clock. */
export type StayStore = Pick<ParsedStorageSpot, "city" | "openingInfo"> &
  Partial<Pick<ParsedStorageSpot, "id" | "products" | "currency" | "isLocker">>;

/** Times on the store's clock. */
export interface StayDates {
  checkIn: DateTime;
  checkOut: DateTime;
}

export type StayEnd = keyof StayDates;
