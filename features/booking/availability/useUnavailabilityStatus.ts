import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { isOpenAtTime } from "@tarvik/opening-hours/openingHours";
import type { DateTime } from "@tarvik/utils/dateTime";
import { isInEnum } from "@tarvik/utils/isInEnum";
import { useEffect } from "react";

import { useNearbyStores } from "../nearby/useNearbyStores";
import { useStorageSpot } from "../storageSpot/StorageSpotProvider";
import { StoreErrorMessage } from "./storeErrorMessage";
import { useRefusedProposal } from "./useRefusedProposal";
import { useUnavailabilityReason } from "./useUnavailabilityReason";

interface UnavailabilityRequest {
  /** The text with which a price was refused. */
  priceQuoteError?: string;
  dates: { checkIn?: DateTime; checkOut?: DateTime };
}

/** Why the store can't take the booking, and which ones nearby can. */
export function useUnavailabilityStatus({ priceQuoteError, dates }: UnavailabilityRequest) {
  const store = useStorageSpot();
  const reasonCode = isInEnum(StoreErrorMessage, priceQuoteError) ? priceQuoteError : undefined;
  useRefusedProposal(reasonCode);
  const { stores, loading } = useNearbyStores({
    coordinates: store?.coordinates,
    near: store,
    first: 10,
    distance: 4000,
    excludeUnavailable: true,
    keepPreviousData: true,
    parseMode: "full",
    skip: !store || !reasonCode,
  });
  // Leave out the store itself. It is listed if it has room and only refuses this stay.
  const storesNearby = stores.filter(({ id }) => id !== store?.id);

  const { openingHours = [], openingHourExceptions = [] } = store?.openingInfo ?? {};
  const isOpenAt = (moment: DateTime | undefined) =>
    store !== undefined && isOpenAtTime(moment, openingHours, openingHourExceptions);
  const isOpenAtCheckIn = isOpenAt(dates.checkIn);
  const isOpenAtCheckOut = isOpenAt(dates.checkOut);

  const storeId = store?.id;
  const numberOfStores = storesNearby.length;
  const closestStore = storesNearby[0]?.distance;
  useEffect(() => {
    if (loading || !reasonCode) return;
    const encounter = { storeId, reason: reasonCode, isOpenAtCheckIn, isOpenAtCheckOut };
    if (numberOfStores > 0) {
      Analytics.track(InteractionEvents.EncounteredUnavailableStore, {
        ...encounter,
        closestStore,
        numberOfStores,
      });
    } else {
      Analytics.track(InteractionEvents.EncounteredUnavailableStoreWithNoAlternatives, encounter);
    }
  }, [
    reasonCode,
    loading,
    storeId,
    numberOfStores,
    closestStore,
    isOpenAtCheckIn,
    isOpenAtCheckOut,
  ]);

  const reasonMessage = useUnavailabilityReason({
    reasonCode,
    isOpenAtCheckIn,
    isOpenAtCheckOut,
    isLocker: store?.isLocker ?? false,
    maxDaysOfStorage: store?.maxDays ?? 0,
  });
  return {
    isUnavailable: reasonCode !== undefined,
    reasonCode,
    reasonMessage,
    storesNearby,
    loading,
  };
}
