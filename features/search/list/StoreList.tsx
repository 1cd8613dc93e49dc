import { memo, type ReactNode, useCallback, useDeferredValue, useMemo, useState } from "react";
import { FlatList, View, type ViewStyle } from "react-native";

import { type ParsedStorageSpot, useBasketValue } from "@/features/booking";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { arrowGroup } from "@tarvik/rn-components/arrowGroup";
import { tw } from "@tarvik/theme/tw";

import { searchFirstPlaceAgain } from "../location/searchFirstPlace";
import { useIsInitialPlaceSearch } from "../places/placeSearch";
import { useSearch, useSearchActions } from "../state/searchContext";
import { FirstChoiceCard, FirstChoiceCardSkeleton } from "./FirstChoiceCard";
import { findFirstChoice } from "./firstChoice";
import { NoStores } from "./NoStores";
import { firstStore } from "./showFirstStore";
import { StoreRow, StoreRowSkeleton } from "./StoreRow";

const isWeb = process.env.EXPO_OS === "web";
const noStores: ParsedStorageSpot[] = [];
const untouched = { touchAction: "none" } as ViewStyle;

const Gap = () => <View style={tw`h-3`} />;

interface StoreListProps {
  /** Points of the list that hang below the screen. */
  hiddenHeight?: number;
  /** Else a finger moves the whole list. */
  canScroll?: boolean;
  onFirstCardLayout?: (height: number) => void;
  /** Scrolls along, above whatever the list has to show. */
  header?: ReactNode;
}

/** The stores of the search; first the one that can take the bags right away. */
export const StoreList = memo(function StoreList({
  hiddenHeight = 0,
  canScroll = true,
  onFirstCardLayout,
  header,
}: StoreListProps) {
  const { stores, loading, bestStore } = useSearch();
  const { onPressStoreCard } = useSearchActions();
  const { hasFailed, retry } = useFailedQuery("NearbyStorageSpots");
  const basket = useBasketValue();
  const first = useMemo(
    () => bestStore ?? findFirstChoice(stores, basket),
    [bestStore, stores, basket],
  );
  // The first card comes at once; the others are drawn while a slow phone goes on hearing its owner.
  const others = useDeferredValue(
    useMemo(() => stores.filter((store) => store !== first), [stores, first]),
    noStores,
  );
  const hasFirst = first !== undefined;
  const renderItem = useCallback(
    ({ item, index }: { item: ParsedStorageSpot; index: number }) => (
      <StoreRow onPress={onPressStoreCard} position={index + (hasFirst ? 2 : 1)} store={item} />
    ),
    [onPressStoreCard, hasFirst],
  );

  const isEmpty = stores.length === 0;
  const substitute = !isEmpty ? undefined : hasFailed ? (
    <LoadFailed onRetry={() => Promise.all([retry(), searchFirstPlaceAgain()])} />
  ) : loading ? (
    <StoreListSkeleton />
  ) : (
    <NoStores hiddenHeight={hiddenHeight} />
  );
  if (substitute && !header) return substitute;
  return (
    <FlatList
      {...arrowGroup}
      contentContainerStyle={[
        tw`px-5 pt-1 ${header ? "w-full max-w-[512px] self-center" : ""}`,
        { paddingBottom: 24 + hiddenHeight },
      ]}
      data={others}
      initialNumToRender={4}
      ItemSeparatorComponent={Gap}
      keyExtractor={({ id }) => id}
      ListHeaderComponent={
        <>
          {header}
          {/* It has its own space at the sides. */}
          {substitute && <View style={tw`-mx-5`}>{substitute}</View>}
          {first && (
            <View
              onLayout={({ nativeEvent }) => onFirstCardLayout?.(nativeEvent.layout.height)}
              style={tw`mb-3`}
            >
              <FirstChoiceCard key={first.id} onPress={onPressStoreCard} store={first} />
            </View>
          )}
        </>
      }
      maxToRenderPerBatch={5}
      renderItem={renderItem}
      // A mouse wheel moves nothing but the content.
      scrollEnabled={canScroll || isWeb}
      showsVerticalScrollIndicator={false}
      style={[
        !canScroll && isWeb && untouched,
        isWeb && ({ scrollPaddingBottom: hiddenHeight } as object),
      ]}
      testID="store-list"
      updateCellsBatchingPeriod={30}
      // Rows further away would keep a phone busy while its owner wants to press the first.
      windowSize={7}
    />
  );
});

const StoreListSkeleton = memo(function StoreListSkeleton() {
  // Whatever it began with stays until the stores take its place.
  const [isFirstSearch] = useState(useIsInitialPlaceSearch());
  return (
    <View aria-busy style={tw`flex-1 gap-3 overflow-hidden px-5 pt-1`}>
      <FirstChoiceCardSkeleton store={isFirstSearch ? firstStore : undefined} />
      {[1, 2, 3, 4].map((row) => (
        <StoreRowSkeleton key={row} />
      ))}
    </View>
  );
});
