import { useCallback, useEffect, useMemo, useRef, useState } from "react";

import { useInfiniteSuggestedStoresQuery } from "@/api/hooks";
import {
  getReservationDate,
  parseStorageSpot,
  parseStores,
  type Reservation,
} from "@/features/booking";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { DateTime, toISO } from "@tarvik/utils/dateTime";
import { sleep } from "@tarvik/utils/sleep";
import { FIVE_MINUTES_MS, useNow } from "@tarvik/utils/useNow";
import { whenIdle } from "@tarvik/utils/whenIdle";

import { getBookedProducts } from "../edit/editRules";
import { MOST_STORES, nextPage, SEARCH_DISTANCE, suggestStores } from "./suggestStores";

interface Request {
  reservation: Reservation | undefined;
  excludedStoreTypes?: readonly string[];
  enabled?: boolean;
}

const none: readonly string[] = [];
const POLL_MS = 50;

/** Customers who come later than booked need a store that is open now, so the stay begins now. */
function useStayFromNow(reservation: Reservation | undefined) {
  const now = useNow(FIVE_MINUTES_MS);
  return useMemo(() => {
    const booked = getReservationDate(reservation ?? {}, "checkInDate");
    const checkOut = getReservationDate(reservation ?? {}, "checkOutDate");
    const checkIn = DateTime.max(booked, DateTime.fromMillis(now, { zone: booked.zone }));
    return { checkIn, checkOut };
  }, [reservation, now]);
}

/** Up to three stores nearby that take the same bags, from now on or from the booked drop-off. */
export function useSuggestedStores({
  reservation,
  excludedStoreTypes = none,
  enabled = true,
}: Request) {
  const { checkIn, checkOut } = useStayFromNow(reservation);
  const { latitude, longitude } = reservation?.store?.coordinates ?? {};
  const isPossible = latitude != null && longitude != null && checkIn < checkOut;
  const isSearching = enabled && isPossible;
  // The search waits until the page is there, as it would slow the page down. Nobody needs its
  // result before reading the page.
  const [hasBegun, setHasBegun] = useState(false);
  useEffect(() => whenIdle(() => setHasBegun(true)), []);
  const query = useInfiniteSuggestedStoresQuery(
    {
      bags: reservation?.bags ?? 0,
      checkInDate: isSearching ? toISO(checkIn) : "",
      checkOutDate: isSearching ? toISO(checkOut) : "",
      coordinates: { latitude: latitude ?? 0, longitude: longitude ?? 0 },
      distance: SEARCH_DISTANCE,
      first: 50,
    },
    {
      initialPageParam: undefined,
      getNextPageParam: (page, pages) =>
        nextPage(
          page.stores,
          pages.map(({ stores }) => stores),
        ),
      enabled: isSearching && hasBegun,
      refetchOnWindowFocus: false,
      // The search is repeated every five minutes. Keep showing the old stores until the new ones
      // are there.
      placeholderData: (previous) => previous,
    },
  );
  const { data, fetchNextPage, hasNextPage, isError, isFetching, isPaused } = query;
  const { hasFailed, retry } = useFailedQuery("SuggestedStores.infinite");
  // Without a network, the search is paused. This doesn't mean that there are no stores.
  const isBroken = isError || isPaused;

  const oldStoreId = reservation?.store?.id ?? "";
  const stores = useMemo(() => {
    const pages = (data?.pages ?? []).map((page) => page.stores);
    const products = getBookedProducts(reservation ?? {});
    const found = suggestStores(pages, { oldStoreId, excludedStoreTypes, products });
    const context = { checkIn, checkOut };
    return parseStores(found, (store) => parseStorageSpot({ store: store as never, context }));
  }, [data, oldStoreId, excludedStoreTypes, reservation, checkIn, checkOut]);

  const needsMore = isSearching && stores.length < MOST_STORES && hasNextPage && !isBroken;
  useEffect(() => {
    if (needsMore && !isFetching) void fetchNextPage();
  }, [needsMore, isFetching, fetchNextPage]);

  const isFetchingStores = isSearching && (!hasBegun || isFetching || needsMore);
  const latest = useRef({ stores, isFetchingStores });
  useEffect(() => {
    latest.current = { stores, isFetchingStores };
  });

  const settle = useCallback(async (ms: number) => {
    for (let waited = 0; latest.current.isFetchingStores && waited < ms; waited += POLL_MS) {
      await sleep(POLL_MS);
    }
    return latest.current.stores;
  }, []);

  const isEmpty = stores.length === 0;
  const isUnknown = isEmpty && (isBroken || hasFailed);
  return {
    stores,
    isFetchingStores,
    /** The search has failed, so there may be stores all the same. */
    hasFailed: isUnknown,
    /** The search has ended without finding any store. */
    hasNoStore: isEmpty && !isUnknown && !isFetchingStores,
    retry,
    /** Waits until the search has ended, or `ms` are over, and returns the stores found by then. */
    settle,
  };
}
