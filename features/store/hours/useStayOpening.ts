import { useMemo } from "react";

import {
  getStatusForStay,
  type ParsedStorageSpot,
  parseStorageSpot,
  useBasket,
  useBasketDates,
  useStayStatus,
} from "@/features/booking";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { openingForStay } from "@tarvik/stores/openingTexts";
import { useNow } from "@tarvik/utils/useNow";

interface StayOptions {
  /**
   * The store's status is that of now, not of the stay: a store that is full today may have room
   * later.
   */
  isStatusOfNow?: boolean;
}

/** Returns the store with its status for the stay in the basket, as soon as that has loaded. */
function useStoreForStay(store: ParsedStorageSpot, { isStatusOfNow = false }: StayOptions) {
  const displayStatus = useStayStatus(isStatusOfNow ? store.id : undefined);
  return useMemo(
    () =>
      displayStatus
        ? { store: { ...store, displayStatus }, isStatusOfNow: false }
        : { store, isStatusOfNow },
    [store, displayStatus, isStatusOfNow],
  );
}

/** Tells whether a store is open for the stay in the basket, or now if nobody has chosen dates. */
export function useStayOpening(listed: ParsedStorageSpot, options: StayOptions = {}) {
  const { store, isStatusOfNow } = useStoreForStay(listed, options);
  const hasChosenDates = useBasket(({ basket }) => basket.hasChangedDates);
  const { checkIn, checkOut } = useBasketDates();
  const minute = useNow();
  return useMemo(() => {
    const { openingInfo } = parseStorageSpot({ store, context: { checkIn, checkOut } });
    return openingForStay(openingInfo, { now: storeNow(store), hasChosenDates, isStatusOfNow });
    // Check again every minute, because the store may open or close.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [store, checkIn, checkOut, hasChosenDates, isStatusOfNow, minute]);
}

/** The store's status for the stay in the basket, which decides how its card looks. */
export function useStatusForStay(listed: ParsedStorageSpot, options: StayOptions = {}) {
  const { store, isStatusOfNow } = useStoreForStay(listed, options);
  const hasChosenDates = useBasket(({ basket }) => basket.hasChangedDates);
  return getStatusForStay(store, hasChosenDates && !isStatusOfNow);
}
