import { useMemo } from "react";

import { useScreenName } from "@tarvik/navigation/useScreenName";

import { stayProperties } from "../tracking/basketTrackers";
import { useBasket, useBasketDates } from "./useBasket";

/** What search events tell of the basket's dates. */
export function useBasketAnalyticsDataForSearch() {
  const { checkIn, checkOut } = useBasketDates();
  const hasChangedDates = useBasket(({ basket }) => basket.hasChangedDates);
  const page = useScreenName();
  return useMemo(
    () => ({ page, ...stayProperties(checkIn, checkOut), isDefaultDates: !hasChangedDates }),
    [page, checkIn, checkOut, hasChangedDates],
  );
}
