import { useCallback, useMemo } from "react";

import { type ParsedStorageSpot, useNearbyStores } from "@/features/booking";
import { getPlaceSearch } from "@/features/places";
import { useStayParamsElsewhere } from "@/features/stay";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { currentScreenName } from "@tarvik/navigation/currentScreenName";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";

/** Finds other stores near this one. */
export function useMoreStores({ store }: { store: ParsedStorageSpot }) {
  const { id, nickname, city } = store;
  const navigation = useMainNavigation();
  const getStayParams = useStayParamsElsewhere();
  const latitude = store.coordinates?.latitude ?? 0;
  const longitude = store.coordinates?.longitude ?? 0;
  const coordinates = { latitude, longitude };

  const { stores, loading } = useNearbyStores({
    coordinates,
    near: store,
    first: 10,
    excludeUnavailable: true,
    parseMode: "full",
    onSuccess: ({ aggregates }) =>
      Analytics.track(InteractionEvents.LoadedStoreNearbyLocations, {
        page: currentScreenName,
        storeID: id,
        storeNickname: nickname,
        storeCityName: city?.name,
        storeCountryName: city?.country,
        storeLatitude: latitude,
        storeLongitude: longitude,
        ...aggregates,
        coordinates,
      }),
  });
  const others = useMemo(() => stores.filter((other) => other.id !== id), [stores, id]);

  function onPressViewAll() {
    Analytics.track(InteractionEvents.ClickViewAllFromNearbyLocations);
    void getPlaceSearch().searchAround(coordinates);
    navigation.returnTo(AppRoute.Search, getStayParams());
  }

  /** Opens the store's own page, not the search: that may be about another place. */
  const onPressStore = useCallback(
    (locationId: string) => {
      Analytics.track(InteractionEvents.ChooseStoreFromNearbyLocations);
      navigation.navigate(AppRoute.Location, { ...getStayParams(), locationId });
    },
    [navigation, getStayParams],
  );

  return { stores: others, loading, hasStores: others.length > 0, onPressStore, onPressViewAll };
}
