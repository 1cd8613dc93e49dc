import { useCallback, useMemo, useState } from "react";

import {
  getStatusForStay,
  type ParsedStorageSpot,
  useBasket,
  useBasketProducts,
  useFirstActiveReservation,
} from "@/features/booking";
import { isPreciseAddress, isRoughPosition, usePlaceSearch } from "@/features/places";

import { getBestClosestStore, takesBags } from "./bestClosestStore";

/**
 * Finds the store that suits people at the searched place best. If the customer has chosen a store,
 * the app suggests none.
 */
export function useSuggestedStore(stores: ParsedStorageSpot[], hasChoice: boolean) {
  const { searchResult } = usePlaceSearch.useSearch();
  const { coordinates } = searchResult;
  const products = useBasketProducts();
  const hasChosenDates = useBasket(({ basket }) => basket.hasChangedDates);
  const { hasActiveReservation, loading } = useFirstActiveReservation();
  // A dismissed suggestion stays away until another place is searched.
  const [dismissedAt, setDismissedAt] = useState<typeof coordinates>();

  const isHere = isPreciseAddress(searchResult.scope) && !isRoughPosition(searchResult);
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
