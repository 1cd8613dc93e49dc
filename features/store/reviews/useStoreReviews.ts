import { useMemo } from "react";

import { ReviewOrderByField, SortOrderDirection } from "@/api/enums";
import type { ReviewsQuery } from "@/api/generated/types";
import { useInfiniteReviewsQuery } from "@/api/hooks";
import { Analytics } from "@tarvik/analytics/analytics";
import { ReviewEvents } from "@tarvik/analytics/events";
import { useLocale } from "@tarvik/i18n/useTranslation";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { getListQueryNodes } from "@tarvik/utils/getListQueryNodes";
import { isNumber } from "@tarvik/utils/isNumber";

type Edges = NonNullable<NonNullable<ReviewsQuery["reviews"]>["edges"]>;
export type StoreReview = NonNullable<NonNullable<Edges[number]>["node"]>;

interface StoreReviewsRequest {
  storeId: string;
  first?: number;
  orderByMostRecent: boolean;
  withFeedback?: boolean;
}

const FIVE_MINUTES = 300_000;

const newest = { field: ReviewOrderByField.CompletedAt, direction: SortOrderDirection.Desc };
const mostRelevant = { field: ReviewOrderByField.Relevance, direction: SortOrderDirection.Desc };

/** Loads the reviews of a store, page by page. */
export function useStoreReviews({
  storeId,
  first = 6,
  orderByMostRecent,
  withFeedback = false,
}: StoreReviewsRequest) {
  const { language } = useLocale();
  const query = useInfiniteReviewsQuery(
    {
      storeId,
      first,
      orderBy: orderByMostRecent ? [newest] : [mostRelevant, newest],
      minRating: 0,
      withFeedback,
      translateTo: language,
    },
    {
      initialPageParam: { after: null },
      getNextPageParam: ({ reviews }) =>
        reviews?.pageInfo?.hasNextPage ? { after: reviews.pageInfo.endCursor } : undefined,
      staleTime: FIVE_MINUTES,
      gcTime: FIVE_MINUTES,
      // When the order changes, keep the old list until the new one has loaded. Don't do so for
      // another store.
      placeholderData: (previous, query) => {
        const asked = query?.queryKey[1] as { storeId?: string } | undefined;
        return asked?.storeId === storeId ? previous : undefined;
      },
    },
  );
  const { hasFailed, retry } = useFailedQuery("Reviews.infinite");

  const pages = query.data?.pages;
  const reviews = useMemo(
    () =>
      (pages ?? [])
        .flatMap((page) => getListQueryNodes(page.reviews))
        .filter(({ completedAt, rating }) => completedAt && isNumber(rating)),
    [pages],
  );

  function loadMore() {
    Analytics.track(ReviewEvents.LoadMoreReviews);
    void query.fetchNextPage();
  }

  return {
    reviews,
    loading: query.isLoading || query.isFetchingNextPage,
    hasMore: query.hasNextPage,
    loadMore,
    hasFailed: hasFailed && reviews.length === 0,
    retry,
  };
}
