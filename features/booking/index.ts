export { BottomBar } from "./chrome/BottomBar";
export { useBottomBar } from "./chrome/useBottomBar";
export { useGetActiveReservations } from "./chrome/useGetActiveReservations";
export { useFavoriteStores, useIsFavoriteStore } from "./device/useFavoriteStores";
export { useMoreOrLessNow } from "./device/useMoreOrLessNow";
export { useSearchHistory } from "./device/useSearchHistory";
export { setupPushNotifications } from "./user/pushNotifications";
export { type User, UserProvider, useUser, useUserMaybe } from "./user/UserProvider";
export { useLoyaltyProgram, useUserCoupon } from "./user/useUserCoupon";
