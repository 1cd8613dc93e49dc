import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { useNow } from "@tarvik/utils/useNow";

import { followStoreClock } from "./basketDates";
import { getBasket, setBasket, useBasketDates } from "./useBasket";

/**
 * Keeps the stay in step with the clock where the store is, however long the screen is open. Only
 * while it shows: with a screen below, whose stores are elsewhere, the dates would never settle.
 */
export function useBasketDatesWithTimezone(zone: string | null | undefined) {
  const { checkIn } = useBasketDates();
  const now = useNow();
  useScreenFocusEffect(() => {
    const moved = zone && followStoreClock(getBasket(), zone);
    if (moved) setBasket(moved);
  }, [zone, checkIn, now]);
}
