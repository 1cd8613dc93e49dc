import { useMemo } from "react";

import {
  type ParsedStorageSpot,
  parseStorageSpot,
  useBasket,
  useBasketDates,
} from "@/features/booking";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { openingForStay } from "@tarvik/stores/openingTexts";
import { useNow } from "@tarvik/utils/useNow";

/** Whether a store is open for the basket's stay; while nobody has chosen one, at this moment. */
export function useStayOpening(store: ParsedStorageSpot, { isStatusOfNow = false } = {}) {
  const hasChosenDates = useBasket(({ basket }) => basket.hasChangedDates);
  const { checkIn, checkOut } = useBasketDates();
  const minute = useNow();
  return useMemo(() => {
    const { openingInfo } = parseStorageSpot({ store, context: { checkIn, checkOut } });
    return openingForStay(openingInfo, { now: storeNow(store), hasChosenDates, isStatusOfNow });
    // With each minute the store may open or close.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [store, checkIn, checkOut, hasChosenDates, isStatusOfNow, minute]);
}
