import { useEffect } from "react";

import { followStoreClock } from "./basketDates";
import { getBasket, setBasket, useBasketDates } from "./useBasket";

/** Keeps the stay in step with the clock where the store is. */
export function useBasketDatesWithTimezone(zone: string | null | undefined) {
  const { checkIn } = useBasketDates();
  useEffect(() => {
    const moved = zone && followStoreClock(getBasket(), zone);
    if (moved) setBasket(moved);
  }, [zone, checkIn]);
}
