import { DisplayStatus } from "@tarvik/opening-hours/openingStatus";

import type { ParsedStorageSpot } from "../storageSpot/parseStorageSpot";

const full: unknown[] = [DisplayStatus.OutOfCapacity, DisplayStatus.MaxDaysExceeded];

/**
 * Whether a store takes bags at the chosen time. Without one it is asked about this moment, which
 * the back end reads off the traveller's clock: where the store has another one, its hours decide.
 */
export function getStatusForStay(
  { displayStatus, isStoreOpen }: Pick<ParsedStorageSpot, "displayStatus" | "isStoreOpen">,
  hasChosenDates: boolean,
) {
  if (hasChosenDates || full.includes(displayStatus)) return displayStatus as DisplayStatus;
  return isStoreOpen ? DisplayStatus.Open : DisplayStatus.Closed;
}
