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
  /** The back end was asked about this moment: a store that is full today may have room later. */
  isStatusOfNow?: boolean;
}

/** The store with its status for the basket's stay, as soon as that is known. */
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

/** Whether a store is open for the basket's stay; while nobody has chosen one, at this moment. */
export function useStayOpening(listed: ParsedStorageSpot, options: StayOptions = {}) {
  const { store, isStatusOfNow } = useStoreForStay(listed, options);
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

/** The same as one word, for how the store looks among others. */
export function useStatusForStay(listed: ParsedStorageSpot, options: StayOptions = {}) {
  const { store, isStatusOfNow } = useStoreForStay(listed, options);
  const hasChosenDates = useBasket(({ basket }) => basket.hasChangedDates);
  return getStatusForStay(store, hasChosenDates && !isStatusOfNow);
}
