import { memo } from "react";
import { FlatList, type StyleProp, useWindowDimensions, View, type ViewStyle } from "react-native";

import type { ParsedStorageSpot } from "@/features/booking";
import { tw } from "@tarvik/theme/tw";
import { useIsCompact } from "@tarvik/theme/useIsCompact";

import { StoreCard } from "../cards/StoreCard";
import { useFadingEnds } from "../useFadingEnds";

interface StoreListProps {
  stores: readonly ParsedStorageSpot[];
  onPress: (storeId: string) => void;
  /** This store is left out of the list. */
  selectedStore?: { id: string };
  /** The stores are around a searched place, not around the store whose page this is. */
  isOfSearch?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * Store cards side by side. Memoised, because the page renders with each change of the route, and
 * the cards needn't.
 */
export const StoreList = memo(function StoreList(props: StoreListProps) {
  const { stores, onPress, selectedStore, isOfSearch, style } = props;
  // On a small phone, a whole card must fit, with its button.
  const width = Math.min(345, useWindowDimensions().width - 40);
  const isCompact = useIsCompact();
  const fading = useFadingEnds();
  return (
    <FlatList
      contentContainerStyle={[style, fading?.content]}
      data={stores.filter(({ id }) => id !== selectedStore?.id)}
      horizontal
      initialNumToRender={3}
      ItemSeparatorComponent={Gap}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <StoreCard
          isBesideStore={!isOfSearch}
          onPress={() => onPress(item.id)}
          store={item}
          viewStyle={{ width }}
        />
      )}
      showsHorizontalScrollIndicator={!isCompact}
      // In wide windows, the row is as wide as the text above it. Let it fade outside of that.
      style={[!isCompact && tw`-mx-5`, fading?.row]}
    />
  );
});

const Gap = () => <View style={tw`w-4`} />;
