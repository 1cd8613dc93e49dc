import { keepPreviousData } from "@tanstack/react-query";
import { useLocale } from "@tarvik/i18n/useTranslation";
import { getListQueryNodes } from "@tarvik/utils/getListQueryNodes";
import { useMemo } from "react";

import { useGetFavoriteStoresQuery } from "@/api/hooks";
import { parseStorageSpot, parseStores, useBasketDates } from "@/features/booking";
import { useFavoriteStores } from "@/features/customer";

/** The device's favourite stores, with their opening hours on the basket's dates. */
export function useFavoriteSpots(coordinates: { latitude: number; longitude: number }) {
  const ids = useFavoriteStores.useStores();
  const { checkIn, checkOut } = useBasketDates();
  const { latitude, longitude } = coordinates;
  const { language } = useLocale();
  const { data, isPending, isPlaceholderData } = useGetFavoriteStoresQuery(
    // Ask for all of them: the back end's default page size could leave some out.
    { ids, first: ids.length, latitude, longitude },
    { enabled: ids.length > 0, placeholderData: keepPreviousData },
  );

  const stores = useMemo(
    () =>
      parseStores(getListQueryNodes(data?.stores), (store) =>
        parseStorageSpot({ store, context: { checkIn, checkOut } }),
      ),
    // Parse the stores again when the language changes, because prices are texts.
    // eslint-disable-next-line react-hooks/exhaustive-deps
    [data, checkIn, checkOut, language],
  );
  // Hide a removed store at once: the shorter list is still loading then.
  const favorites = useMemo(() => stores.filter(({ id }) => ids.includes(id)), [stores, ids]);
  return { stores: favorites, loading: isPending || isPlaceholderData };
}
