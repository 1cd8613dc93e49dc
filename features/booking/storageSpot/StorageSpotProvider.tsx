import { createContext, type PropsWithChildren, useContext, useEffect, useMemo } from "react";

import { ReservationSource } from "@/api/enums";
import { useGetStorageSpotForWalkInQuery, useGetStorageSpotQuery } from "@/api/hooks";
import { Feature } from "@tarvik/config/keys";
import { Datadog } from "@tarvik/datadog/datadog";
import { useIsFeatureEnabled } from "@tarvik/flags/useIsFeatureEnabled";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { getQueryErrorMessage } from "@tarvik/utils/getQueryErrorMessage";

import { useSearchedPlace } from "../basket/placeSearch";
import { useBasketBags, useBasketDates } from "../basket/useBasket";
import { useBasketDatesWithTimezone } from "../basket/useBasketDatesWithTimezone";
import { useMoreOrLessNow } from "../device/useMoreOrLessNow";
import { type ParsedStorageSpot, parseStorageSpot } from "./parseStorageSpot";
import { useTranslatedNicknames } from "./useTranslatedNicknames";

const FIVE_MINUTES = 300_000;

const StorageSpotContext = createContext<ParsedStorageSpot | undefined>(undefined);
StorageSpotContext.displayName = "StorageSpot";

interface StorageSpotProviderProps {
  storeId?: string;
  reservationSource?: ReservationSource;
  referralCode?: string;
}

/** Loads the store that a screen is about, for the basket's dates. */
export function StorageSpotProvider({
  storeId = "",
  reservationSource = ReservationSource.Online,
  referralCode = "",
  children,
}: PropsWithChildren<StorageSpotProviderProps>) {
  const bags = useBasketBags();
  const { checkIn, checkOut } = useBasketDates();
  const { supported, language: spoken } = useTranslatedNicknames();
  const includeLockers = useIsFeatureEnabled(Feature.Lockers);
  const { coordinates, isInitial, isDefault } = useSearchedPlace();
  const now = useMoreOrLessNow();
  const navigation = useMainNavigation();

  const isOnline = reservationSource === ReservationSource.Online;
  const filter = { checkInDate: now, checkOutDate: now, bags, includeLockers };
  const language = supported ? spoken : undefined;
  const online = useGetStorageSpotQuery(
    {
      id: storeId,
      filter,
      coordinates: isInitial || isDefault ? undefined : coordinates,
      language,
    },
    {
      enabled: isOnline && Boolean(storeId),
      staleTime: FIVE_MINUTES,
      gcTime: FIVE_MINUTES,
      // Other bags or another place change little, another store everything.
      placeholderData: (previous) => (previous?.store?.id === storeId ? previous : undefined),
    },
  );
  const walkIn = useGetStorageSpotForWalkInQuery(
    { id: storeId, referralCode, filter, reservationSource, language },
    {
      enabled: !isOnline && Boolean(storeId),
      placeholderData: (previous) => (previous?.walkInStore?.id === storeId ? previous : undefined),
    },
  );

  const { error } = isOnline ? online : walkIn;
  useEffect(() => {
    if (!error || getQueryErrorMessage(error) !== "store_not_found") return;
    void Datadog.addAction("store_not_found");
    const name = isOnline ? AppRoute.Search : AppRoute.StoreDelisted;
    navigation.reset({ routes: [{ name }] });
    // One way out for each failure, wherever the navigation has led meanwhile.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [error]);

  const store = storeId ? (isOnline ? online.data?.store : walkIn.data?.walkInStore) : undefined;
  const parsed = useMemo(
    () => (store ? parseStorageSpot({ store, context: { checkIn, checkOut } }) : undefined),
    // Prices and hours are texts of the language.
    // eslint-disable-next-line react-hooks/exhaustive-deps
    [store, checkIn, checkOut, spoken],
  );
  useBasketDatesWithTimezone(parsed?.city?.timezone);

  return <StorageSpotContext value={parsed}>{children}</StorageSpotContext>;
}

/** The store; nothing while it loads and outside a provider. */
export const useStorageSpot = () => useContext(StorageSpotContext);
