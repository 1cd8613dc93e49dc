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
import { getPlaceSearch, isPlaceFound, usePlaceSearch } from "@/features/places";
import { Feature } from "@tarvik/config/keys";
import { Datadog } from "@tarvik/datadog/datadog";
import { useIsFeatureEnabled } from "@tarvik/flags/useIsFeatureEnabled";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useToast } from "@tarvik/rn-components/useToast";
import { coordinatesToDistanceInMeters } from "@tarvik/utils/coordinatesToDistanceInMeters";
import { getQueryErrorMessage } from "@tarvik/utils/getQueryErrorMessage";
import { isNumber } from "@tarvik/utils/isNumber";
import { removeEmptyValues } from "@tarvik/utils/removeEmptyValues";
import { FIVE_MINUTES_MS } from "@tarvik/utils/useNow";

import { isInRoute, toRouteParams } from "../basket/toRouteParams";
import { useAskForTime } from "../basket/useAskForTime";
import { getBasket, useBasket, useBasketBags, useBasketDates } from "../basket/useBasket";
import { useFollowStoreClock } from "../basket/useFollowStoreClock";
import { useMoreOrLessNow } from "../dates/useMoreOrLessNow";
import {
  type ParsedStorageSpot,
  parseStorageSpot,
  type ServerStorageSpot,
} from "./parseStorageSpot";
import { useTranslatedNicknames } from "./useTranslatedNicknames";

const StorageSpotContext = createContext<ParsedStorageSpot | undefined>(undefined);
StorageSpotContext.displayName = "StorageSpot";

interface StorageSpotProviderProps {
  storeId?: string;
  reservationSource?: ReservationSource;
  referralCode?: string;
  /** Called if the store is gone. Without it, the customer is led to another screen. */
  onNotFound?: () => void;
  /** How often the store is loaded again while nothing else changes. */
  refreshMs?: number;
}

/** Loads the store that a screen is about, for the basket's dates. */
export function StorageSpotProvider({
  storeId = "",
  reservationSource = ReservationSource.Online,
  referralCode = "",
  onNotFound,
  refreshMs = FIVE_MINUTES_MS,
  children,
}: PropsWithChildren<StorageSpotProviderProps>) {
  const bags = useBasketBags();
  const { checkIn, checkOut } = useBasketDates();
  const isBeingPaid = useBasket(({ basket }) => basket.isBeingPaid);
  const { supported, language: spoken } = useTranslatedNicknames();
  const includeLockers = useIsFeatureEnabled(Feature.Lockers);
  const search = usePlaceSearch.useSearch();
  const place = isPlaceFound(search) ? search.coordinates : undefined;
  const now = useMoreOrLessNow();
  const askedFor = useMoreOrLessNow(refreshMs);
  const navigation = useMainNavigation();
  const toast = useToast();
  const { t } = useTranslation();
  const { params } = useRouteParams();
  const queryClient = useQueryClient();

  // Load nothing before the screen has built the basket from its route. After the store's own page,
  // the basket is mostly built already. Place and features stay as they are known by then: if they
  // changed later, the store would be loaded a second time.
  const known = { place, includeLockers, isBeingPaid };
  const [start, setStart] = useState(() =>
    isInRoute(getBasket(), getPlaceSearch().search, params) ? known : undefined,
  );
  // eslint-disable-next-line react-hooks/exhaustive-deps, react-hooks/set-state-in-effect
  useLayoutEffect(() => setStart((start) => start ?? known), []);

  // If the store is gone, customers are led away, but not while they pay. So ask again afterwards. A
  // link that they open meanwhile may lead to a store that isn't known yet.
  const isAsked = Boolean(start && storeId) && (!isBeingPaid || start?.isBeingPaid);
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
      enabled: isOnline && isAsked,
      staleTime: FIVE_MINUTES_MS,
      gcTime: FIVE_MINUTES_MS,
      // Meanwhile, show what is known of the same store: other bags or another place change little.
      placeholderData: () =>
        queryClient
          .getQueriesData<GetStorageSpotQuery>({ queryKey: ["GetStorageSpot"] })
          .find(([, data]) => data?.store?.id === storeId)?.[1],
    },
  );
  const walkIn = useGetStorageSpotForWalkInQuery(
    { id: storeId, referralCode, filter, reservationSource, language },
    { enabled: !isOnline && isAsked },
  );

  const { error, isSuccess } = isOnline ? online : walkIn;
  const latest = isOnline ? online.data?.store : walkIn.data?.walkInStore;
  // If a store was taken off the app, the back end may answer without one.
  const isMissing = isSuccess && !latest;
  const isRefused = error !== null && getQueryErrorMessage(error) === "store_not_found";
  const isGone = !isBeingPaid && (isMissing || isRefused);
  useEffect(() => {
    if (!isGone) return;
    void Datadog.addAction("store_not_found");
    if (onNotFound) {
      onNotFound();
      return;
    }
    const name = isOnline ? AppRoute.Search : AppRoute.StoreDelisted;
    // The search doesn't know why people have come.
    if (isOnline) toast.show(t("screen.storeDelisted.title"), { type: "INFO" });
    // Take the basket along, so that the other stores are asked about the same stay.
    const basket = toRouteParams(getBasket(), getPlaceSearch().search);
    // Leave out the store's id: the next screen would open the same store again.
    const { locationId, selectedStoreId, ...route } = params;
    navigation.reset({ routes: [{ name, params: { ...route, ...removeEmptyValues(basket) } }] });
    // Do this once for each failure, wherever the customer has gone meanwhile.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [error, isMissing, isBeingPaid]);

  const data = useLastKnown(latest, storeId, isGone);
  const store = start && storeId ? data : undefined;
  const parsed = useMemo(
    () => {
      if (!store) return undefined;
      const distance = store.distance ?? distanceTo(store, place);
      return parseStorageSpot({ store: { ...store, distance }, context: { checkIn, checkOut } });
    },
    // Parse the store again when the language changes, because prices and hours are texts, and as
    // time passes, because stores open and close.
    // eslint-disable-next-line react-hooks/exhaustive-deps
    [store, place, checkIn, checkOut, spoken, now],
  );
  useAskForTime(parsed !== undefined);
  useFollowStoreClock(parsed?.city?.timezone);

  return <StorageSpotContext value={parsed}>{children}</StorageSpotContext>;
}

/** Keeps the last known store while it is loaded again, or can't be. */
function useLastKnown<Store extends { id?: string | null }>(
  latest: Store | null | undefined,
  storeId: string,
  isGone: boolean,
) {
  const [known, setKnown] = useState(latest);
  // The query keeps its earlier data even after the back end has said that the store is gone.
  const current = isGone ? undefined : (latest ?? known);
  if (current !== known) setKnown(current);
  return latest || current?.id === storeId ? current : undefined;
}

export function distanceTo(
  { coordinates }: Pick<ServerStorageSpot, "coordinates">,
  place: { latitude: number; longitude: number } | undefined,
) {
  const { latitude, longitude } = coordinates ?? {};
  if (!place || !isNumber(latitude) || !isNumber(longitude)) return undefined;
  return coordinatesToDistanceInMeters(place, { latitude, longitude });
}

/** Returns the store, or nothing while it loads and outside a provider. */
export const useStorageSpot = () => useContext(StorageSpotContext);
