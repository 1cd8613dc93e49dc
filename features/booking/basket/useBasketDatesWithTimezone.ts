import { useEffect } from "react";

import { useNow } from "@tarvik/utils/useNow";

import { followStoreClock } from "./basketDates";
import { getBasket, setBasket, useBasketDates } from "./useBasket";

/** Keeps the stay in step with the clock where the store is, however long the screen is open. */
export function useBasketDatesWithTimezone(zone: string | null | undefined) {
  const { checkIn } = useBasketDates();
  const now = useNow();
  useEffect(() => {
    const moved = zone && followStoreClock(getBasket(), zone);
    if (moved) setBasket(moved);
  }, [zone, checkIn, now]);
}
