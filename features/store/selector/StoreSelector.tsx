import { useEffect, useEffectEvent, useRef } from "react";
import { FlatList, type StyleProp, useWindowDimensions, View, type ViewStyle } from "react-native";

import type { ParsedStorageSpot } from "@/features/booking";
import { tw } from "@tarvik/theme/tw";

import { useFadingEnds } from "../useFadingEnds";
import { StoreChoice } from "./StoreChoice";

interface StoreSelectorProps {
  stores: readonly ParsedStorageSpot[];
  selectedStoreId?: string;
  onSelectStore: (storeId: string) => void;
  /**
   * Called when the selector shows. Its code is loaded late, and until then nobody can see which
   * store is selected.
   */
  onShow?: () => void;
  style?: StyleProp<ViewStyle>;
}

const CARD_WIDTH = 335;
const GAP = 10;
/** The space at each side of the screen. */
const MARGIN = 20;

/** Lets people choose one of a few stores. */
export function StoreSelector({
  stores,
  selectedStoreId,
  onSelectStore,
  onShow,
  style,
}: StoreSelectorProps) {
  const list = useRef<FlatList<ParsedStorageSpot>>(null);
  const windowWidth = useWindowDimensions().width;
  const cardWidth = Math.min(CARD_WIDTH, windowWidth - 2 * MARGIN);
  const fading = useFadingEnds();
  const show = useEffectEvent(() => onShow?.());
  useEffect(() => show(), []);

  function select(storeId: string, index: number) {
    onSelectStore(storeId);
    list.current?.scrollToOffset({ offset: index * (cardWidth + GAP), animated: true });
  }

  return (
    <View accessibilityRole="radiogroup">
      <FlatList
        contentContainerStyle={[style, fading?.content]}
        data={stores}
        extraData={selectedStoreId}
        horizontal
        initialNumToRender={3}
        ItemSeparatorComponent={Gap}
        keyExtractor={({ id }) => id}
        ref={list}
        renderItem={({ item, index }) => (
          <StoreChoice
            isSelected={item.id === selectedStoreId}
            onPress={() => select(item.id, index)}
            store={item}
            width={cardWidth}
          />
        )}
        showsHorizontalScrollIndicator={false}
        style={fading?.row}
      />
    </View>
  );
}

const Gap = () => <View style={[tw`h-px`, { width: GAP }]} />;
