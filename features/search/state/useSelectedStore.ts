import { useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from "react";

import { type ParsedStorageSpot, parseStorageSpot, useBasketDates } from "@/features/booking";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";

/**
 * The store that somebody has chosen. Only its id is held: dates, hours and prices follow. While
 * it is open it stays, also when it drops out of the results.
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
  const selectedStore = useMemo(() => {
    if (!record) return undefined;
    const { rawTagKeys } = record;
    return { ...parseStorageSpot({ store: record, context: { checkIn, checkOut } }), rawTagKeys };
  }, [record, checkIn, checkOut]);

  const wanted = typeof routeId === "string" ? routeId : "";
  const [wantedId, setWantedId] = useState(wanted);
  // The route follows with a delay: until it has caught up, it names an earlier choice.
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

  /** `wantedId` is the store that an address or a reload asks for, until one is selected. */
  return { selectedStore, select, wantedId };
}
