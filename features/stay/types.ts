import type { ParsedStorageSpot } from "@/features/booking";
import type { DateTime } from "@tarvik/utils/dateTime";

/** What limits the choice: its sizes, its hours, its clock. */
export type StayStore = Pick<ParsedStorageSpot, "city" | "openingInfo"> &
  Partial<Pick<ParsedStorageSpot, "id" | "products" | "currency" | "isLocker">>;

/** Wall-clock times at the store. */
export interface StayDates {
  checkIn: DateTime;
  checkOut: DateTime;
}

export type StayEnd = keyof StayDates;
