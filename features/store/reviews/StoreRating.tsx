import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Rating, type RatingProps } from "@tarvik/rn-components/Rating";

/** A star with the rating, or "New" if nobody has rated the store. */
export function StoreRating(props: Omit<RatingProps, "noReviews">) {
  const { t } = useTranslation();
  return <Rating {...props} noReviews={t("cmp.storeRating.noReviewsV2")} />;
}
