import { useICUTranslation } from "@tarvik/i18n/icuTranslator";
import type { TextKey, TextValues } from "@tarvik/i18n/textKeys";

import { StoreErrorMessage } from "./storeErrorMessage";

export interface UnavailabilityReason {
  reasonCode?: StoreErrorMessage;
  isOpenAtCheckIn: boolean;
  isOpenAtCheckOut: boolean;
  isLocker: boolean;
  /** 0 when the store sets no limit. */
  maxDaysOfStorage: number;
}

export const LOCKER_DAYS_IN_ADVANCE = 5;
const chooseAnotherTime = "screens.checkout.unavailability.invalidDatesV2";

/** The text that explains a refusal, and what fills it. */
export function getUnavailabilityText({
  reasonCode,
  isOpenAtCheckIn,
  isOpenAtCheckOut,
  isLocker,
  maxDaysOfStorage,
}: UnavailabilityReason): [TextKey, TextValues?] | undefined {
  switch (reasonCode) {
    case StoreErrorMessage.InvalidDates:
    case StoreErrorMessage.StoreIsClosedOnDates:
      if (isOpenAtCheckIn === isOpenAtCheckOut) return [chooseAnotherTime];
      return isOpenAtCheckIn
        ? ["screens.checkout.unavailability.invalidPickUpTime"]
        : ["screens.checkout.unavailability.invalidDropOffTime"];
    case StoreErrorMessage.OutOfCapacity:
      return ["screens.checkout.unavailability.outOfCapacity"];
    case StoreErrorMessage.StoreIsNotActive:
    case StoreErrorMessage.InvalidReservationSource:
    case StoreErrorMessage.PartnershipInfoRequired:
      return ["screens.checkout.unavailability.storeIsNotActive"];
    case StoreErrorMessage.MaxDaysExceeded:
      return isLocker && maxDaysOfStorage > 0
        ? ["screens.checkout.unavailability.maxDaysExceededV3", { maxDaysOfStorage }]
        : ["screens.checkout.unavailability.maxDaysExceededV2"];
    case StoreErrorMessage.MaxDaysInAdvanceExceeded:
      return isLocker
        ? [
            "screens.checkout.unavailability.maxDaysInAdvanceExceeded",
            { maxDaysInAdvance: LOCKER_DAYS_IN_ADVANCE },
          ]
        : [chooseAnotherTime];
    default:
      return undefined;
  }
}

export function useUnavailabilityReason(reason: UnavailabilityReason) {
  const { t } = useICUTranslation();
  const text = getUnavailabilityText(reason);
  return text && t(...text);
}
