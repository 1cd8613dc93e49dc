import { useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from "react";

import {
  distanceTo,
  type ParsedStorageSpot,
  parseStorageSpot,
  useBasketDates,
} from "@/features/booking";
import { usePlaceSearch } from "@/features/places";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";

/**
 * The store that the customer has chosen. Only its id is kept, so that its hours and prices follow
 * the chosen dates. It stays open even if it is no longer among the results.
 */
export function useSelectedStore(stores: ParsedStorageSpot[]) {
  const { setParams } = useMainNavigation();
  const { selectedStoreId: routeId } = useRouteParams().params;
  const [selectedId, setSelectedId] = useState<string>();
  const [kept, setKept] = useState<ParsedStorageSpot>();
  const listed = selectedId ? stores.find(({ id }) => id === selectedId) : undefined;
  if (listed && listed !== kept) setKept(listed);

  const record = listed ?? (kept?.id === selectedId ? kept : undefined);
  const { checkIn, checkOut } = useBasketDates();
  const { coordinates } = usePlaceSearch.useSearch();
  // A store that is no longer in the list was measured from an earlier place. People may have left
  // that.
  const anew = record && !listed ? distanceTo(record, coordinates) : undefined;
  const distance = anew ?? record?.distance ?? 0;
  const selectedStore = useMemo(() => {
    if (!record) return undefined;
    const { rawTagKeys } = record;
    const store = { ...record, distance };
    return { ...parseStorageSpot({ store, context: { checkIn, checkOut } }), rawTagKeys };
  }, [record, distance, checkIn, checkOut]);

  const wanted = typeof routeId === "string" ? routeId : "";
  const [wantedId, setWantedId] = useState(wanted);
  // The route changes with a delay. Until then it names an earlier choice, which must be ignored.
  const written = useRef<string>(undefined);
  useEffect(() => {
    if (written.current === undefined) setWantedId(wanted);
    else if (written.current === wanted) written.current = undefined;
  }, [wanted]);

  const inRoute = useRef(wanted);
  useLayoutEffect(() => {
    inRoute.current = wanted;
  });
  const select = useCallback(
    (storeId = "") => {
      setSelectedId(storeId || undefined);
      setWantedId("");
      if (written.current === undefined && inRoute.current === storeId) return;
      written.current = storeId;
      setParams({ selectedStoreId: storeId });
    },
    [setParams],
  );

  /**
   * `wantedId` is the store that the address names, as after a reload, until a store is selected.
   */
  return { selectedStore, select, wantedId };
}
