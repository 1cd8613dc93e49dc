import { useEffect } from "react";

import { getDefaultDates, settleStay, useBasket, useStorageSpot } from "@/features/booking";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import type { DateTime } from "@tarvik/utils/dateTime";

/** Times that nobody has chosen are moved to when the store is open. Tells when that is done. */
export function useOpenDates() {
  const store = useStorageSpot();
  const { basket, updateDates } = useBasket();
  const { checkIn, checkOut, hasChangedDates, hasDefaultDatesFromStoreHours, isLoading } = basket;
  const { openingHours, openingHourExceptions } = store?.openingInfo ?? {};
  const isOpen =
    !isLoading && (hasChangedDates || hasDefaultDatesFromStoreHours || (store && !openingHours));

  useEffect(() => {
    if (isLoading || isOpen || !openingHours || !openingHourExceptions) return;
    const hours = { openingHours, openingHoursExceptions: openingHourExceptions };
    const settle = (stay: { checkIn: DateTime; checkOut: DateTime }) =>
      settleStay(stay, { ...hours, now: storeNow(store), checkInDisabled: false });
    // From the first time that can be booked on, as long as a stay usually is.
    const stay = settle(getDefaultDates(settle({ checkIn, checkOut }).checkIn));
    updateDates(stay, { isDefaultDatesFromStoreHours: true });
  }, [
    isLoading,
    isOpen,
    store,
    openingHours,
    openingHourExceptions,
    checkIn,
    checkOut,
    updateDates,
  ]);

  return Boolean(isOpen);
}
