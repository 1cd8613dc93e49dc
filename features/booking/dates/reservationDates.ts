import { getDateInTimezone } from "@tarvik/utils/timezone";
import { useMemo } from "react";

import {
  type ReservationCheckInMethod,
  ReservationCheckInMethod as CheckInMethod,
  type StoreCheckInMethod,
} from "@/api/enums";

type DateField = "checkInDate" | "checkOutDate" | "checkedInAt" | "checkedOutAt";

type ReservationWithDates = Partial<Record<DateField, string | null>> & {
  store?: { city?: { timezone?: string | null } | null } | null;
};

/** Reads a date on the clock of the booking's store. It is invalid if the field is missing. */
export function getReservationDate(
  reservation: ReservationWithDates,
  field: DateField,
  preferredField?: DateField,
) {
  const text = (preferredField && reservation[preferredField]) || reservation[field];
  return getDateInTimezone(text ?? "", reservation.store?.city?.timezone ?? "local");
}

/** When the bags came in, or until then, when they are expected. */
export function getCheckedInAt(reservation: ReservationWithDates) {
  return getReservationDate(reservation, "checkInDate", "checkedInAt");
}

export function getCheckedOutAt(reservation: ReservationWithDates) {
  return getReservationDate(reservation, "checkOutDate", "checkedOutAt");
}

export function useCICODates(reservation: ReservationWithDates) {
  return useMemo(
    () => ({
      checkInDate: getCheckedInAt(reservation),
      checkOutDate: getCheckedOutAt(reservation),
    }),
    [reservation],
  );
}

interface WithCheckInMethod {
  checkInMethod?: ReservationCheckInMethod | null;
  store?: { checkInMethod?: StoreCheckInMethod | null } | null;
}

export function isManualCICO({ checkInMethod, store }: WithCheckInMethod) {
  return (checkInMethod ?? store?.checkInMethod) === CheckInMethod.Manual;
}

export function isLocker(method?: ReservationCheckInMethod | StoreCheckInMethod | null) {
  return method === CheckInMethod.LockerCustomer || method === CheckInMethod.LockerApp;
}
