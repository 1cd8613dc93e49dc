import { useState } from "react";

import { useBasket, useBasketDates, useStorageSpot } from "@/features/booking";

import type { StayDates } from "../types";

/** Dates of a screen's own. */
export function useDurationPicker(initialDates: StayDates) {
  const [reservationDates, setReservationDates] = useState(initialDates);
  return { reservationDates, setReservationDates };
}

/** The dates of the basket, at the store that the screen is about. */
export function useDurationPickerFromContexts() {
  const updateDates = useBasket((basket) => basket.updateDates);
  return {
    reservationDates: useBasketDates(),
    setReservationDates: (dates: StayDates) => updateDates(dates),
    storageSpot: useStorageSpot(),
  };
}
