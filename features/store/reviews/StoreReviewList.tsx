import { Fragment } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { Review } from "@tarvik/rn-components/Review";
import { Separator } from "@tarvik/rn-components/Separator";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { tw } from "@tarvik/theme/tw";
import { DateTime } from "@tarvik/utils/dateTime";
import { getFullName } from "@tarvik/utils/getFullName";

import type { StoreReview } from "./useStoreReviews";

export interface StoreReviewListProps {
  reviews: readonly StoreReview[];
  isLoading: boolean;
  hasMore: boolean;
  onLoadMore: () => void;
  showTranslatedReviews: boolean;
  /** How far the page has been scrolled, which tells which reviews people have seen. */
  currentScrollYPos?: number;
  style?: StyleProp<ViewStyle>;
}

/**
 * A plain list is enough: the page around it scrolls, and it grows by only a few reviews at a time.
 */
export function StoreReviewList({
  reviews,
  isLoading,
  hasMore,
  onLoadMore,
  showTranslatedReviews,
  currentScrollYPos,
  style,
}: StoreReviewListProps) {
  const { t } = useTranslation("rn-app");
  if (isLoading && reviews.length === 0) return <ReviewsSkeleton />;
  return (
    <View style={style}>
      {reviews.map((review, index) => (
        <Fragment key={review.id ?? index}>
          {index > 0 && <Separator />}
          <Review
            avatarImage={
              review.user?.profilePictureUrl ? { uri: review.user.profilePictureUrl } : undefined
            }
            currentScrollYPos={currentScrollYPos}
            date={DateTime.fromISO(review.completedAt ?? "").toLocaleStringGlobal({
              month: "long",
              year: "numeric",
            })}
            feedback={(showTranslatedReviews && review.translatedFeedback) || review.feedback}
            name={getFullName(review.user) || t("cmp.storeReviews.anonymous")}
            rating={review.rating ?? 0}
          />
        </Fragment>
      ))}
      {hasMore && (
        <Button loading={isLoading} onPress={onLoadMore} variant="ghost">
          {t("cmp.storeReviewList.loadMore")}
        </Button>
      )}
    </View>
  );
}

function ReviewsSkeleton() {
  return (
    <View aria-busy style={tw`gap-6 py-4`}>
      {[0, 1].map((index) => (
        <View key={index} style={tw`gap-3`}>
          <View style={tw`flex-row items-center gap-3`}>
            <Skeleton style={tw`h-10 w-10 rounded-full`} />
            <Skeleton style={tw`h-4 w-32`} />
          </View>
          <Skeleton style={tw`h-4 w-full`} />
          <Skeleton style={tw`h-4 w-2/3`} />
        </View>
      ))}
    </View>
  );
}
