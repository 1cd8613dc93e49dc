import { useEffect } from "react";

import { movePassedDates } from "./basketDates";
import { getBasket, setBasket, useBasketDates } from "./useBasket";

/** Moves a check-in forward that has passed where the store is. */
export function useBasketDatesWithTimezone(zone: string | null | undefined) {
  const { checkIn } = useBasketDates();
  useEffect(() => {
    const moved = zone && movePassedDates(getBasket(), zone);
    if (moved) setBasket(moved);
  }, [zone, checkIn]);
}
