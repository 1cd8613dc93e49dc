import { FlatList, type StyleProp, View, type ViewStyle } from "react-native";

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

/** Store cards side by side. */
export function StoreList({ stores, onPress, selectedStore, style }: StoreListProps) {
  return (
    <FlatList
      contentContainerStyle={style}
      data={stores.filter(({ id }) => id !== selectedStore?.id)}
      horizontal
      initialNumToRender={3}
      ItemSeparatorComponent={Gap}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <StoreCard onPress={() => onPress(item.id)} store={item} viewStyle={{ width: 345 }} />
      )}
      showsHorizontalScrollIndicator={!prefixMatchSmallOrNative()}
    />
  );
}

const Gap = () => <View style={tw`w-4`} />;
