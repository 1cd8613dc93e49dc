export { BottomBar } from "./chrome/BottomBar";
export { useBottomBar } from "./chrome/useBottomBar";
export { useGetActiveReservations } from "./chrome/useGetActiveReservations";
export { useFavoriteStores, useIsFavoriteStore } from "./device/useFavoriteStores";
export { useMoreOrLessNow } from "./device/useMoreOrLessNow";
export { useSearchHistory } from "./device/useSearchHistory";
export { setupPushNotifications } from "./user/pushNotifications";
export { type ReferralStatus, useReferralStatus } from "./user/useReferralStatus";
export { type User, UserProvider, useUser, useUserMaybe } from "./user/UserProvider";
export { useLoyaltyProgram, useUserCoupon } from "./user/useUserCoupon";
export { type FirstSearch, GeocodingScope, useSearchedPlace } from "./basket/placeSearch";
export { partnerAcquiredExceptions } from "./availability/partnerAcquiredExceptions";
export { settleStay } from "./availability/dateLimits";
export { StoreErrorMessage } from "./availability/storeErrorMessage";
export { useTimeLimits } from "./availability/useTimeLimits";
export {
  checkInToString,
  checkOutToString,
  formatDateTimeString,
  getCheckInAndOutDatesText,
  getCheckInDate,
  getCheckOutDate,
  getDate,
  getDateTimePickerStrings,
  getTime,
  getTimeUntilDateText,
  hasSameDateTime,
  hasSameTime,
  isTodayOnDevice,
} from "./dates/dateTexts";
export {
  getCheckedInAt,
  getCheckedOutAt,
  getReservationDate,
  isLocker,
  isManualCICO,
  useCICODates,
} from "./dates/reservationDates";
export { ItemsSelector, type ItemsSelectorProps } from "./products/ItemsSelector";
export { getLockerImages, getLockerTranslatedDescription } from "./products/lockerSizes";
export { getTotalProductAmount, type ProductLine, stripProductParams } from "./products/products";
export {
  getTranslatedProductAmount,
  getTranslatedProductDescription,
  getTranslatedProductName,
} from "./products/productTexts";
