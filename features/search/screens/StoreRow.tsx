import { memo, useMemo } from "react";
import { Pressable, View } from "react-native";

import {
  type ParsedStorageSpot,
  parseStorageSpot,
  useBasket,
  useBasketDates,
} from "@/features/booking";
import { StoreFacts, StorePicture } from "@/features/store";
import { openingForStay } from "@tarvik/stores/openingTexts";
import { OpeningHoursTag } from "@tarvik/stores/OpeningHoursTag";
import { Trans } from "@tarvik/i18n/Trans";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Text } from "@tarvik/rn-components/Text";
import { Label1, Paragraph2 } from "@tarvik/rn-components/typography";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { tw } from "@tarvik/theme/tw";

interface StoreRowProps {
  store: ParsedStorageSpot;
  onPress: (storeId: string) => void;
}

const card = "flex-row gap-3 rounded-xl bg-white p-3 shadow";

export const StoreRow = memo(function StoreRow({ store, onPress }: StoreRowProps) {
  const name = useStoreNickname({ store });
  const opening = useOpening(store);
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => onPress(store.id)}
      style={({ pressed }) => tw`${card} ${pressed ? "bg-neutral-50" : ""}`}
      testID={`store-${store.id}`}
    >
      <StorePicture style={tw`w-24 rounded-lg`} uuid={store.thumbnail?.externalId} />
      <View style={tw`flex-1 gap-0.5 py-0.5`}>
        <Label1 numberOfLines={2} style={tw`text-black`}>
          {name}
        </Label1>
        <StoreFacts store={store} />
        <OpeningHoursTag {...opening} numberOfLines={2} />
        <StorePrice price={store.formattedLowestPrice} isLocker={store.isLocker} />
      </View>
    </Pressable>
  );
});

/** Worked out for the rows on screen only. */
export function useOpening(store: ParsedStorageSpot) {
  const hasChosenDates = useBasket(({ basket }) => basket.hasChangedDates);
  const { checkIn, checkOut } = useBasketDates();
  return useMemo(() => {
    const { openingInfo } = parseStorageSpot({ store, context: { checkIn, checkOut } });
    return openingForStay(openingInfo, hasChosenDates);
  }, [store, checkIn, checkOut, hasChosenDates]);
}

export function StorePrice({ price, isLocker }: { price: string; isLocker: boolean }) {
  return (
    <Paragraph2 style={tw`text-neutral-800`}>
      <Trans
        components={{ bold: <Text style={tw`font-semibold text-black`} /> }}
        i18nKey={
          isLocker ? "cmp.store.storePrice.priceLockerV1" : "cmp.store.storePrice.priceStoreV1"
        }
        values={{ formattedPrice: price }}
      />
    </Paragraph2>
  );
}

export function StoreRowSkeleton() {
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
}
