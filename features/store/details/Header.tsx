import type { ReactNode } from "react";
import { View } from "react-native";

import type { ParsedStorageSpot } from "@/features/booking";
import { useIsInitialPlaceSearch } from "@/features/places";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { RatingSkeleton } from "@tarvik/rn-components/Rating";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { SmallPressable } from "@tarvik/rn-components/SmallPressable";
import { Title4 } from "@tarvik/rn-components/typography";
import { OpeningHoursTag } from "@tarvik/stores/OpeningHoursTag";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { StoreTypeTag } from "@tarvik/stores/StoreTypeTag";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { tw } from "@tarvik/theme/tw";

import { isNearby, StoreLocationTag } from "../header/StoreLocationTag";
import { useDistanceOrigin } from "../header/useDistanceOrigin";
import { useStayOpening } from "../hours/useStayOpening";
import { StoreRating } from "../reviews/StoreRating";
import { useStoreReviewCount } from "../reviews/useStoreReviewCount";
import { FavoriteStore } from "./FavoriteStore";
import { ShareStore } from "./ShareStore";
import { StoreGallery } from "./StoreGallery";

interface HeaderProps {
  store: ParsedStorageSpot;
  onPressOpeningHoursTag: () => void;
  onPressRating: () => void;
}

/** The top of a store's details: picture, name, rating, distance and hours. */
export function Header({ store, onPressOpeningHoursTag, onPressRating }: HeaderProps) {
  const name = useStoreNickname({ store, productSuffix: "LUGGAGE_STORAGE" });
  const reviewCount = useStoreReviewCount({ store });
  // The page loads the store's status of now, whatever dates are chosen.
  const opening = useStayOpening(store, { isStatusOfNow: true });
  const origin = useDistanceOrigin();
  const isDistanceAwaited = useIsInitialPlaceSearch() && isInTimeZone(store);
  return (
    <View style={tw`flex-row gap-4`}>
      <StoreGallery store={store} />
      <View style={tw`flex-1 gap-1`}>
        <StoreTypeTag type={store.type} withIcon={false} withText />
        <Title4 level={1} style={tw`text-left text-black`}>
          {name}
        </Title4>
        <View style={tw`flex-row flex-wrap items-center gap-x-3 gap-y-1`}>
          <Tappable onPress={onPressRating}>
            <StoreRating rating={store.rating} reviewCount={reviewCount} size="xs" />
          </Tappable>
          {/* Keeps the distance's line free while the traveller's place is looked up. */}
          {isDistanceAwaited && <View style={tw`h-5 w-full`} />}
          {isNearby(store.distance) && origin !== undefined && (
            <StoreLocationTag distance={store.distance} origin={origin} />
          )}
          <Tappable onPress={onPressOpeningHoursTag}>
            {/* With large text, the hour needs a third line. */}
            <OpeningHoursTag {...opening} numberOfLines={3} />
          </Tappable>
        </View>
      </View>
      {!prefixMatchSmallOrNative() && (
        <View style={tw`flex-row gap-2`}>
          <FavoriteStore shadow={false} storeId={store.id} />
          <ShareStore shadow={false} storeId={store.id} storeName={store.nickname ?? ""} />
        </View>
      )}
    </View>
  );
}

/** Whether the device shows the store's time. If not, people are too far away for a distance. */
function isInTimeZone(store: ParsedStorageSpot) {
  const now = storeNow(store);
  return now.offset === now.toLocal().offset;
}

function Tappable({ onPress, children }: { onPress: () => void; children: ReactNode }) {
  return (
    <SmallPressable accessibilityRole="button" onPress={onPress} room={10} style={tw`shrink`}>
      {children}
    </SmallPressable>
  );
}

export function HeaderSkeleton() {
  return (
    <View style={tw`flex-row gap-4`}>
      <Skeleton style={tw`h-[94px] w-[70px] rounded-lg`} />
      <View style={tw`flex-1 gap-3 pt-[3px]`}>
        <Skeleton style={tw`h-3.5 w-12`} />
        <Skeleton style={tw`h-5 w-2/3`} />
        <RatingSkeleton size="xs" />
      </View>
    </View>
  );
}
