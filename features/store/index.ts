export { type ScrollRef, scrollToView } from "./details/scrollToView";
export { StorePrice } from "./cards/StorePrice";
export { useDistanceOrigin } from "./header/useDistanceOrigin";
export { useHolidayInfoMessage } from "./hours/useHolidayInfoMessage";
export { useStayOpening } from "./hours/useStayOpening";
export {
  CancellationPolicyModal,
  HowItWorksModal,
  PromotionBanner,
  StoreCard,
  StoreCardSecondary,
  StoreCardSkeleton,
  StoreDetails,
  StoreDetailsSkeleton,
  StoreList,
  StoreOpeningHoursAccordion,
  StoreSelector,
  StoreSheetContent,
  TarvikShieldModal,
} from "./lazyParts";
export { StoreRating } from "./reviews/StoreRating";
export { useStoreReviewCount } from "./reviews/useStoreReviewCount";
export { StoreRatingAndDistance } from "./StoreRatingAndDistance";
export { StorePicture } from "./StorePicture";
