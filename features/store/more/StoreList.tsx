import { memo } from "react";
import { FlatList, type StyleProp, useWindowDimensions, View, type ViewStyle } from "react-native";

import type { ParsedStorageSpot } from "@/features/booking";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { tw } from "@tarvik/theme/tw";

import { StoreCard } from "../cards/StoreCard";

interface StoreListProps {
  stores: readonly ParsedStorageSpot[];
  onPress: (storeId: string) => void;
  /** Left out of the list. */
  selectedStore?: { id: string };
  style?: StyleProp<ViewStyle>;
}

/** Store cards side by side. Its page draws anew with each change of the route: they needn't. */
export const StoreList = memo(function StoreList(props: StoreListProps) {
  const { stores, onPress, selectedStore, style } = props;
  // A small phone shows a whole card, with its button.
  const width = Math.min(345, useWindowDimensions().width - 40);
  return (
    <FlatList
      contentContainerStyle={style}
      data={stores.filter(({ id }) => id !== selectedStore?.id)}
      horizontal
      initialNumToRender={3}
      ItemSeparatorComponent={Gap}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <StoreCard onPress={() => onPress(item.id)} store={item} viewStyle={{ width }} />
      )}
      showsHorizontalScrollIndicator={!prefixMatchSmallOrNative()}
    />
  );
});

const Gap = () => <View style={tw`w-4`} />;
