import { memo } from "react";
import { Pressable, View } from "react-native";

import type { ParsedStorageSpot } from "@/features/booking";
import { StoreRatingAndDistance, StorePicture, StorePrice, useStayOpening } from "@/features/store";
import { OpeningHoursTag } from "@tarvik/stores/OpeningHoursTag";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Label1 } from "@tarvik/rn-components/typography";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { tw } from "@tarvik/theme/tw";

interface StoreRowProps {
  store: ParsedStorageSpot;
  /** The store's position in the list, starting with 1. */
  position: number;
  onPress: (storeId: string, position: number) => void;
}

const card = "flex-row gap-3 rounded-xl bg-white p-3 shadow";

export const StoreRow = memo(function StoreRow({ store, position, onPress }: StoreRowProps) {
  const name = useStoreNickname({ store });
  const opening = useStayOpening(store);
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => onPress(store.id, position)}
      style={({ pressed }) => tw`${card} ${pressed ? "bg-neutral-50" : ""}`}
      testID={`store-${store.id}`}
    >
      <StorePicture
        storeId={store.id}
        style={tw`w-24 rounded-lg`}
        type={store.type}
        uuid={store.thumbnail?.externalId}
      />
      <View style={tw`flex-1 gap-0.5 py-0.5`}>
        <Label1 numberOfLines={4} style={tw`text-black`}>
          {name}
        </Label1>
        <StoreRatingAndDistance store={store} />
        <OpeningHoursTag {...opening} numberOfLines={2} />
        <StorePrice formattedPrice={store.formattedLowestPrice} isLocker={store.isLocker} />
      </View>
    </Pressable>
  );
});

export const StoreRowSkeleton = memo(function StoreRowSkeleton() {
  return (
    <View style={tw`${card}`}>
      <Skeleton style={tw`h-24 w-24 rounded-lg`} />
      <View style={tw`flex-1 gap-2.5 py-1.5`}>
        <Skeleton style={tw`h-4 w-40 max-w-full`} />
        <Skeleton style={tw`h-3.5 w-28`} />
        <Skeleton style={tw`h-3.5 w-44 max-w-full`} />
        <Skeleton style={tw`h-3.5 w-24`} />
      </View>
    </View>
  );
});
