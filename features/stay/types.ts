import type { ParsedStorageSpot, StayDates } from "@/features/booking";

export type { StayDates };

/** What limits a stay at a store: the sizes of bags that it takes, its hours and its clock. */
export type StayStore = Pick<ParsedStorageSpot, "city" | "openingInfo"> &
  Partial<Pick<ParsedStorageSpot, "id" | "products" | "currency" | "isLocker">>;

export type StayEnd = keyof StayDates;
