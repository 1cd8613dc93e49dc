import { useCallback, useMemo, useState } from "react";

import {
  getStatusForStay,
  type ParsedStorageSpot,
  useBasket,
  useBasketProducts,
  useFirstActiveReservation,
} from "@/features/booking";
import { GeocodingScope, isPreciseAddress, usePlaceSearch } from "@/features/places";

import { getBestClosestStore, takesBags } from "./bestClosestStore";

/**
 * With a less accurate position, in metres, the app might suggest a store around the wrong corner.
 */
const REQUIRED_ACCURACY = 400;

/**
 * Finds the store that suits people at the searched place best. If the customer has chosen a store,
 * the app suggests none.
 */
export function useSuggestedStore(stores: ParsedStorageSpot[], hasChoice: boolean) {
  const { coordinates, scope, accuracy } = usePlaceSearch.useSearch().searchResult;
  const products = useBasketProducts();
  const hasChosenDates = useBasket(({ basket }) => basket.hasChangedDates);
  const { hasActiveReservation, loading } = useFirstActiveReservation();
  // A dismissed suggestion stays away until another place is searched.
  const [dismissedAt, setDismissedAt] = useState<typeof coordinates>();

  const isRough = scope === GeocodingScope.Geolocation && Number(accuracy ?? 0) > REQUIRED_ACCURACY;
  const isHere = isPreciseAddress(scope) && !isRough;
  const best = useMemo(() => {
    if (!isHere) return undefined;
    const candidates = stores
      .filter((store) => takesBags(store, products))
      .map((store) => ({ ...store, displayStatus: getStatusForStay(store, hasChosenDates) }));
    return getBestClosestStore({ stores: candidates });
  }, [isHere, stores, products, hasChosenDates]);
  const bestStore = useMemo(() => stores.find(({ id }) => id === best?.id), [stores, best]);

  const isWanted = !hasChoice && !loading && !hasActiveReservation && dismissedAt !== coordinates;
  const dismissSuggestion = useCallback(() => setDismissedAt(coordinates), [coordinates]);
  return {
    /** Comes first in the list, even if the suggestion was dismissed. */
    bestStore,
    suggestedStore: isWanted ? bestStore : undefined,
    closestDistance: best?.closestDistance,
    isClosest: best?.isClosest,
    dismissSuggestion,
  };
}
