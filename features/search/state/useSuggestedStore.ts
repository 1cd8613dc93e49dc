import { useCallback, useMemo, useState } from "react";

import {
  GeocodingScope,
  getStatusForStay,
  type ParsedStorageSpot,
  useBasket,
  useBasketProducts,
  useFirstActiveReservation,
} from "@/features/booking";

import { usePlaceSearch } from "../places/placeSearch";
import { isPreciseAddress } from "../places/preciseAddress";
import { getBestClosestStore, takesBags } from "./bestClosestStore";

/** In metres: a rougher position would suggest a store around the wrong corner. */
const REQUIRED_ACCURACY = 400;

/**
 * The store that suits whoever stands at the searched place. It is worked out from the results and
 * chosen by nobody: whatever somebody does choose comes first.
 */
export function useSuggestedStore(stores: ParsedStorageSpot[], hasChoice: boolean) {
  const { coordinates, scope, accuracy } = usePlaceSearch.useSearch().searchResult;
  const products = useBasketProducts();
  const hasChosenDates = useBasket(({ basket }) => basket.hasChangedDates);
  const { hasActiveReservation, loading } = useFirstActiveReservation();
  // A dismissal lasts as long as the place is searched.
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
    /** Leads the list, where it is in nobody's way. */
    bestStore,
    suggestedStore: isWanted ? bestStore : undefined,
    closestDistance: best?.closestDistance,
    isClosest: best?.isClosest,
    dismissSuggestion,
  };
}
