import { useState } from "react";

import { useBasket, useBasketDates, useStorageSpot } from "@/features/booking";

import type { StayDates } from "../types";

/** Dates that belong to one screen, not to the basket. */
export function useDurationPicker(initialDates: StayDates) {
  const [reservationDates, setReservationDates] = useState(initialDates);
  return { reservationDates, setReservationDates };
}

/** The basket's dates, with the store that the screen is about. */
export function useDurationPickerFromContexts() {
  const updateDates = useBasket((basket) => basket.updateDates);
  return {
    reservationDates: useBasketDates(),
    setReservationDates: (dates: StayDates) => updateDates(dates),
    storageSpot: useStorageSpot(),
  };
}
