export { useUser, useUserMaybe, type User } from "./UserProvider";
export type { Card } from "./parseBillingInformation";
export { canReplaceEmail, correctEmail, isMeantEmail, isSameEmail } from "./accountAddress";
export { useAreCouponsAwaited, useLoyaltyCodes, useLoyaltyProgram } from "./useUserCoupon";
export { useReferralStatus } from "./useReferralStatus";
export { useFavoriteStores, useIsFavoriteStore } from "./useFavoriteStores";
export { useSearchHistory } from "./useSearchHistory";
