import { isOpenAtTime } from "./openingHours";
import { parseOpeningHours, parseOpeningHoursExceptions } from "./parseOpeningHours";
import { storeNow } from "./storeNow";
import type { StoreWithHours } from "./types";

export const hoursOf = (store: StoreWithHours) =>
  [
    parseOpeningHours(store.openingHours),
    parseOpeningHoursExceptions(store.openingHourExceptions),
  ] as const;

export function isOpenNow(store: StoreWithHours) {
  return isOpenAtTime(storeNow(store), ...hoursOf(store));
}
