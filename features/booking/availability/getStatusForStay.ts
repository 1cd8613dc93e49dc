import { DisplayStatus } from "@tarvik/opening-hours/openingStatus";

import type { ParsedStorageSpot } from "../storageSpot/parseStorageSpot";

const full: unknown[] = [DisplayStatus.OutOfCapacity, DisplayStatus.MaxDaysExceeded];

/**
 * Whether a store takes bags at the chosen time. If none was chosen, the back end was asked about
 * the time that the traveller's device shows now. In another time zone that isn't the store's time,
 * so the store's opening hours decide.
 */
export function getStatusForStay(
  { displayStatus, isStoreOpen }: Pick<ParsedStorageSpot, "displayStatus" | "isStoreOpen">,
  hasChosenDates: boolean,
) {
  if (hasChosenDates || full.includes(displayStatus)) return displayStatus as DisplayStatus;
  return isStoreOpen ? DisplayStatus.Open : DisplayStatus.Closed;
}
