import { type ReactElement, useCallback } from "react";
import { FlatList, View } from "react-native";

import type { ParsedStorageSpot } from "@/features/booking";
import { searchFirstPlaceAgain } from "@/features/places";
import { StoreCard, StoreCardSkeleton } from "@/features/store";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { arrowGroup } from "@tarvik/rn-components/arrowGroup";
import { tw } from "@tarvik/theme/tw";

import { NoStores } from "../list/NoStores";
import { useSearch, useSearchActions } from "../state/searchContext";

const Gap = () => <View style={tw`h-4`} />;

/** The results beside the map. Pointing at a card highlights its store on the map. */
export function StoreCards({ header }: { header: ReactElement }) {
  const { stores, loading, selectedStore, hoveredStoreId } = useSearch();
  const { onHoverStoreCard, onPressStoreCard } = useSearchActions();
  const markedId = hoveredStoreId ?? selectedStore?.id;
  const renderItem = useCallback(
    ({ item, index }: { item: ParsedStorageSpot; index: number }) => (
      <StoreCard
        onMouseEnter={() => onHoverStoreCard(item.id)}
        onMouseLeave={() => onHoverStoreCard()}
        onPress={() => onPressStoreCard(item.id, index + 1)}
        selected={item.id === markedId}
        size="sm"
        store={item}
        viewStyle={tw`mx-6`}
      />
    ),
    [markedId, onHoverStoreCard, onPressStoreCard],
  );
  return (
    <FlatList
      {...arrowGroup}
      contentContainerStyle={tw`pb-6`}
      data={stores}
      extraData={markedId}
      initialNumToRender={5}
      ItemSeparatorComponent={Gap}
      keyExtractor={({ id }) => id}
      ListEmptyComponent={<Empty loading={loading} />}
      ListHeaderComponent={header}
      maxToRenderPerBatch={5}
      renderItem={renderItem}
      testID="store-list"
    />
  );
}

function Empty({ loading }: { loading: boolean }) {
  const { hasFailed, retry } = useFailedQuery("NearbyStorageSpots");
  if (hasFailed) {
    return <LoadFailed onRetry={() => Promise.all([retry(), searchFirstPlaceAgain()])} />;
  }
  if (!loading) return <NoStores />;
  return (
    <View aria-busy style={tw`gap-4 px-6`}>
      {[1, 2, 3, 4].map((card) => (
        <StoreCardSkeleton key={card} size="sm" />
      ))}
    </View>
  );
}
