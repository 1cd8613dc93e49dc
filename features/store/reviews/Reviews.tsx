import { type Ref, useState } from "react";
import type { View } from "react-native";

import type { ParsedStorageSpot } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { StoreReviews } from "./StoreReviews";
import { useStoreReviewCount } from "./useStoreReviewCount";
import { useStoreReviews } from "./useStoreReviews";

interface ReviewsProps {
  store: Pick<ParsedStorageSpot, "id" | "rating" | "reviewCount">;
  viewRef?: Ref<View>;
  currentScrollYPos?: number;
}

export function Reviews({ store, viewRef, currentScrollYPos }: ReviewsProps) {
  const { t } = useTranslation();
  const [orderByMostRecent, setOrderByMostRecent] = useState(false);
  const { reviews, loading, hasMore, loadMore, hasFailed, retry } = useStoreReviews({
    storeId: store.id,
    first: 4,
    orderByMostRecent,
  });
  return (
    <StoreReviews
      areTranslatedReviewsEnabled
      currentScrollYPos={currentScrollYPos}
      emptyState={
        <Paragraph1 style={tw`mt-3 text-neutral-800`}>
          {t("cmp.reviewsSection.newOnTarvikV5")}
        </Paragraph1>
      }
      failure={hasFailed ? <LoadFailed onRetry={() => void retry()} /> : undefined}
      hasMore={hasMore}
      isLoading={loading}
      obfuscatedReviewCount={useStoreReviewCount({ store })}
      onChangeOrder={(order) => setOrderByMostRecent(order === "most-recent")}
      onLoadMore={loadMore}
      orderByMostRecent={orderByMostRecent}
      reviews={reviews}
      store={store}
      viewRef={viewRef}
    />
  );
}
