import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Rating, type RatingProps } from "@tarvik/rn-components/Rating";

/** A star with the score; "New" for a store that nobody has rated. */
export function StoreRating(props: Omit<RatingProps, "noReviews">) {
  const { t } = useTranslation();
  return <Rating {...props} noReviews={t("cmp.storeRating.noReviewsV2")} />;
}
