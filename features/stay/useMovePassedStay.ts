import { shallow } from "zustand/shallow";

import { useBasket } from "@/features/booking";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { useNow } from "@tarvik/utils/useNow";

import type { StayDates, StayStore } from "./types";
import { hasPassed, isUnexpected, moveToStoreHours } from "./stayAtStore";

/**
 * If the time of the chosen dates has passed, moves them on. Dates that nobody has chosen follow
 * the store's clock anyway. If people wouldn't expect the new dates, returns them until they choose
 * others.
 */
export function useMovePassedStay(store: StayStore, isAllowed: boolean): StayDates | undefined {
  const dates = useBasket(
    ({ basket: { checkIn, checkOut, hasChangedDates, readStay } }) => ({
      checkIn,
      checkOut,
      hasChangedDates,
      readStay,
    }),
    shallow,
  );
  useNow();
  const mustMove = isAllowed && dates.hasChangedDates && hasPassed(dates, store);
  useScreenFocusEffect(() => {
    if (!mustMove) return;
    const { basket, updateDates } = useBasket.getState();
    updateDates(moveToStoreHours(basket, store), { isByClock: true });
  }, [mustMove, store]);
  return isUnexpected(dates) ? dates : undefined;
}
