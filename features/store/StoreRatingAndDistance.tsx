import { type StyleProp, View, type ViewStyle } from "react-native";

import type { ParsedStorageSpot } from "@/features/booking";
import { tw } from "@tarvik/theme/tw";

import { isNearby, StoreLocationTag } from "./header/StoreLocationTag";
import { useDistanceOrigin } from "./header/useDistanceOrigin";
import { StoreRating } from "./reviews/StoreRating";
import { useStoreReviewCount } from "./reviews/useStoreReviewCount";

interface StoreRatingAndDistanceProps {
  store: Pick<ParsedStorageSpot, "rating" | "reviewCount" | "distance">;
  style?: StyleProp<ViewStyle>;
}

/** A store's rating and its distance. */
export function StoreRatingAndDistance({ store, style }: StoreRatingAndDistanceProps) {
  const reviewCount = useStoreReviewCount({ store });
  const origin = useDistanceOrigin();
  return (
    <View style={[tw`flex-row flex-wrap items-center gap-x-3 gap-y-0.5`, style]}>
      <StoreRating rating={store.rating} reviewCount={reviewCount} size="xs" />
      {isNearby(store.distance) && origin !== undefined && (
        <StoreLocationTag distance={store.distance} origin={origin} />
      )}
    </View>
  );
}
