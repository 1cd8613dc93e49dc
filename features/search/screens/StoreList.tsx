import { useCallback, useEffect, useMemo, useRef, useState } from "react";
import { FlatList, View } from "react-native";

import {
  type ParsedStorageSpot,
  storeAnalyticsProperties,
  useBasketValue,
} from "@/features/booking";
import { useStayParams } from "@/features/stay";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { tw } from "@tarvik/theme/tw";

import { useSearch } from "../state/searchContext";
import { FirstChoiceCard, FirstChoiceCardSkeleton } from "./FirstChoiceCard";
import { findFirstChoice } from "./firstChoice";
import { NoStores } from "./NoStores";
import { StoreRow, StoreRowSkeleton } from "./StoreRow";

const Gap = () => <View style={tw`h-3`} />;

/** The stores of the search; first the one that can take the bags right away. */
export function StoreList() {
  const { stores, loading } = useStoresOfPlace();
  const { hasFailed, retry } = useFailedQuery("NearbyStorageSpots");
  const basket = useBasketValue();
  const firstChoice = useMemo(() => findFirstChoice(stores, basket), [stores, basket]);
  const others = useMemo(
    () => stores.filter((store) => store !== firstChoice),
    [stores, firstChoice],
  );
  const openStore = useOpenStore(stores);
  const renderItem = useCallback(
    ({ item }: { item: ParsedStorageSpot }) => <StoreRow onPress={openStore} store={item} />,
    [openStore],
  );

  const isEmpty = stores.length === 0;
  if (isEmpty && hasFailed) return <LoadFailed onRetry={() => void retry()} />;
  if (isEmpty && loading) return <StoreListSkeleton />;
  if (isEmpty) return <NoStores />;
  return (
    <FlatList
      contentContainerStyle={tw`px-5 pb-6 pt-1`}
      data={others}
      initialNumToRender={6}
      ItemSeparatorComponent={Gap}
      keyExtractor={({ id }) => id}
      ListHeaderComponent={
        firstChoice && (
          <FirstChoiceCard key={firstChoice.id} onPress={openStore} store={firstChoice} />
        )
      }
      ListHeaderComponentStyle={firstChoice && tw`mb-3`}
      maxToRenderPerBatch={12}
      renderItem={renderItem}
      showsVerticalScrollIndicator={false}
      testID="store-list"
      updateCellsBatchingPeriod={30}
    />
  );
}

/** Other bags or dates change little: the list stays until its successor has come. */
function useStoresOfPlace() {
  const { stores, loading, coordinates } = useSearch();
  const [held, setHeld] = useState({ stores, coordinates });
  if (!loading && held.stores !== stores) setHeld({ stores, coordinates });
  return { stores: loading && held.coordinates === coordinates ? held.stores : stores, loading };
}

/** Stays the same, so that rows are drawn once: the route changes with every choice. */
function useOpenStore(stores: ParsedStorageSpot[]) {
  const navigation = useMainNavigation();
  const getStayParams = useStayParams();
  const open = useRef<(storeId: string) => void>(undefined);
  useEffect(() => {
    open.current = (storeId) => {
      const store = stores.find(({ id }) => id === storeId);
      if (store) {
        Analytics.track(InteractionEvents.ListLocationPressed, storeAnalyticsProperties(store));
      }
      navigation.navigate(AppRoute.Location, { ...getStayParams(), locationId: storeId });
    };
  });
  return useCallback((storeId: string) => open.current?.(storeId), []);
}

export function StoreListSkeleton() {
  return (
    <View aria-busy style={tw`flex-1 gap-3 overflow-hidden px-5 pt-1`}>
      <FirstChoiceCardSkeleton />
      {[1, 2, 3, 4].map((row) => (
        <StoreRowSkeleton key={row} />
      ))}
    </View>
  );
}
