import { DisplayStatus } from "@tarvik/opening-hours/openingStatus";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { useIsShownToAsk } from "@tarvik/navigation/useScreenFocus";
import { toISO } from "@tarvik/utils/dateTime";

import { useGetStayStatusQuery } from "@/api/hooks";

import { useBasket, useBasketBags, useBasketDates } from "../basket/useBasket";
import type { ParsedStorageSpot } from "../storageSpot/parseStorageSpot";
import { StoreErrorMessage } from "./storeErrorMessage";
import { LOCKER_DAYS_IN_ADVANCE } from "./useUnavailabilityReason";

/**
 * Asks the back end whether a store can take the chosen stay: the store's own record only tells
 * about the current time. Returns nothing until dates are chosen and the answer is there.
 */
export function useStayStatus(storeId: string | undefined) {
  const { checkIn, checkOut } = useBasketDates();
  const bags = useBasketBags();
  const hasChosenDates = useBasket(({ basket }) => basket.hasChangedDates);
  const enabled = useIsShownToAsk() && hasChosenDates && Boolean(storeId);
  const { data } = useGetStayStatusQuery(
    { id: storeId, filter: { checkInDate: toISO(checkIn), checkOutDate: toISO(checkOut), bags } },
    { enabled },
  );
  return hasChosenDates ? data?.store?.displayStatus : undefined;
}

/**
 * Tells why a locker can't take the chosen stay. At other stores the price is refused, but a locker
 * has no price until its doors are chosen.
 */
export function useLockerRefusal(store: ParsedStorageSpot) {
  const { checkIn } = useBasketDates();
  if (useStayStatus(store.id) !== DisplayStatus.MaxDaysExceeded) return undefined;
  const today = storeNow(store).setZone(checkIn.zone, { keepLocalTime: true }).startOf("day");
  return checkIn.startOf("day").diff(today, "days").days > LOCKER_DAYS_IN_ADVANCE
    ? StoreErrorMessage.MaxDaysInAdvanceExceeded
    : StoreErrorMessage.MaxDaysExceeded;
}
