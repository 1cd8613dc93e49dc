import { useQueryClient } from "@tanstack/react-query";
import {
  createContext,
  type PropsWithChildren,
  useContext,
  useEffect,
  useLayoutEffect,
  useMemo,
  useState,
} from "react";

import { ReservationSource } from "@/api/enums";
import type { GetStorageSpotQuery } from "@/api/generated/types";
import { useGetStorageSpotForWalkInQuery, useGetStorageSpotQuery } from "@/api/hooks";
import { Feature } from "@tarvik/config/keys";
import { Datadog } from "@tarvik/datadog/datadog";
import { useIsFeatureEnabled } from "@tarvik/flags/useIsFeatureEnabled";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { getDistance } from "@tarvik/utils/getDistance";
import { getQueryErrorMessage } from "@tarvik/utils/getQueryErrorMessage";
import { isNumber } from "@tarvik/utils/isNumber";
import { removeEmptyValues } from "@tarvik/utils/removeEmptyValues";

import { useSearchedPlace } from "../basket/placeSearch";
import { isInRoute, toRouteParams } from "../basket/toRouteParams";
import { getBasket, useBasketBags, useBasketDates } from "../basket/useBasket";
import { useBasketDatesWithTimezone } from "../basket/useBasketDatesWithTimezone";
import { useMoreOrLessNow } from "../device/useMoreOrLessNow";
import {
  type ParsedStorageSpot,
  parseStorageSpot,
  type ServerStorageSpot,
} from "./parseStorageSpot";
import { useTranslatedNicknames } from "./useTranslatedNicknames";

const FIVE_MINUTES = 300_000;

const StorageSpotContext = createContext<ParsedStorageSpot | undefined>(undefined);
StorageSpotContext.displayName = "StorageSpot";

interface StorageSpotProviderProps {
  storeId?: string;
  reservationSource?: ReservationSource;
  referralCode?: string;
  /** For a store that is gone; without it the customer is led away. */
  onNotFound?: () => void;
  /** How often the store is asked for anew while nothing else changes. */
  refreshMs?: number;
}

/** Loads the store that a screen is about, for the basket's dates. */
export function StorageSpotProvider({
  storeId = "",
  reservationSource = ReservationSource.Online,
  referralCode = "",
  onNotFound,
  refreshMs = FIVE_MINUTES,
  children,
}: PropsWithChildren<StorageSpotProviderProps>) {
  const bags = useBasketBags();
  const { checkIn, checkOut } = useBasketDates();
  const { supported, language: spoken } = useTranslatedNicknames();
  const includeLockers = useIsFeatureEnabled(Feature.Lockers);
  const { coordinates, isInitial, isDefault } = useSearchedPlace();
  const place = isInitial || isDefault ? undefined : coordinates;
  const now = useMoreOrLessNow();
  const askedFor = useMoreOrLessNow(refreshMs);
  const navigation = useMainNavigation();
  const { params } = useRouteParams();
  const queryClient = useQueryClient();

  // Nothing is asked before the screen has built the basket from its route; after the store's own
  // page it mostly stands already. What is known of place and features by then stays: coming late,
  // they would have the store read again.
  const known = { place, includeLockers };
  const [start, setStart] = useState(() =>
    isInRoute(getBasket(), useSearchedPlace.getState(), params) ? known : undefined,
  );
  // eslint-disable-next-line react-hooks/exhaustive-deps, react-hooks/set-state-in-effect
  useLayoutEffect(() => setStart((start) => start ?? known), []);

  const isOnline = reservationSource === ReservationSource.Online;
  const filter = {
    checkInDate: askedFor,
    checkOutDate: askedFor,
    bags,
    includeLockers: start?.includeLockers,
  };
  const language = supported ? spoken : undefined;
  const online = useGetStorageSpotQuery(
    {
      id: storeId,
      filter,
      coordinates: start?.place,
      language,
    },
    {
      enabled: isOnline && Boolean(start && storeId),
      staleTime: FIVE_MINUTES,
      gcTime: FIVE_MINUTES,
      // Other bags or another place change little, another store everything.
      placeholderData: () =>
        queryClient
          .getQueriesData<GetStorageSpotQuery>({ queryKey: ["GetStorageSpot"] })
          .find(([, data]) => data?.store?.id === storeId)?.[1],
    },
  );
  const walkIn = useGetStorageSpotForWalkInQuery(
    { id: storeId, referralCode, filter, reservationSource, language },
    { enabled: !isOnline && Boolean(start && storeId) },
  );

  const { error, isSuccess } = isOnline ? online : walkIn;
  const latest = isOnline ? online.data?.store : walkIn.data?.walkInStore;
  // A store that was taken off may come as an answer without one.
  const isMissing = isSuccess && !latest;
  const isGone = isMissing || (error !== null && getQueryErrorMessage(error) === "store_not_found");
  useEffect(() => {
    if (!isGone) return;
    void Datadog.addAction("store_not_found");
    if (onNotFound) {
      onNotFound();
      return;
    }
    const name = isOnline ? AppRoute.Search : AppRoute.StoreDelisted;
    // The stores offered instead are asked about the same stay.
    const basket = toRouteParams(getBasket(), useSearchedPlace.getState());
    // Named in the route, the same store would be opened there again.
    const { locationId, selectedStoreId, ...route } = params;
    navigation.reset({ routes: [{ name, params: { ...route, ...removeEmptyValues(basket) } }] });
    // One way out for each failure, wherever the navigation has led meanwhile.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [error, isMissing]);

  const data = useLastKnown(latest, storeId, isGone);
  const store = start && storeId ? data : undefined;
  const parsed = useMemo(
    () => {
      if (!store) return undefined;
      const distance = store.distance ?? distanceTo(store, place);
      return parseStorageSpot({ store: { ...store, distance }, context: { checkIn, checkOut } });
    },
    // Prices and hours are texts of the language, and a store opens and closes.
    // eslint-disable-next-line react-hooks/exhaustive-deps
    [store, place, checkIn, checkOut, spoken, now],
  );
  useBasketDatesWithTimezone(parsed?.city?.timezone);

  return <StorageSpotContext value={parsed}>{children}</StorageSpotContext>;
}

/** While it is asked for anew, or can't be, the store stands where it stood. */
function useLastKnown<Store extends { id?: string | null }>(
  latest: Store | null | undefined,
  storeId: string,
  isGone: boolean,
) {
  const [known, setKnown] = useState(latest);
  // An earlier answer stays beside the refusal.
  const current = isGone ? undefined : (latest ?? known);
  if (current !== known) setKnown(current);
  return latest || current?.id === storeId ? current : undefined;
}

function distanceTo(
  { coordinates }: Pick<ServerStorageSpot, "coordinates">,
  place: { latitude: number; longitude: number } | undefined,
) {
  const { latitude, longitude } = coordinates ?? {};
  if (!place || !isNumber(latitude) || !isNumber(longitude)) return undefined;
  return getDistance(place, { latitude, longitude });
}

/** The store; nothing while it loads and outside a provider. */
export const useStorageSpot = () => useContext(StorageSpotContext);
