import { useMemo } from "react";

import { useGetUserCouponsQuery } from "@/api/hooks";
import { useAuth } from "@tarvik/auth/useAuth";
import { ConfigValue } from "@tarvik/config/keys";
import { useConfigValue } from "@tarvik/flags/useConfigValue";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { FIVE_MINUTES_MS } from "@tarvik/utils/useNow";

export function useUserCoupon() {
  const { authenticated } = useAuth();
  const { data, isFetching } = useGetUserCouponsQuery(undefined, {
    enabled: authenticated,
    staleTime: FIVE_MINUTES_MS,
    gcTime: FIVE_MINUTES_MS,
  });
  return { isFetching, userCoupons: authenticated ? data?.user?.userCoupons : undefined };
}

/**
 * Whether the customer's coupons are still loading: the price may lack their discount. On a bad
 * network this doesn't wait for long.
 */
export function useAreCouponsAwaited() {
  const { isFetching, userCoupons } = useUserCoupon();
  const { hasFailed } = useFailedQuery("GetUserCoupons");
  return isFetching && !userCoupons && !hasFailed;
}

/** `setting` lists the loyalty programme's codes, separated by commas. */
const toCodes = (setting: string) => setting.split(",").map((code) => code.trim());

/** Finds the customer's coupon from the loyalty programme. */
export function findLoyaltyCoupon(
  setting: string,
  userCoupons: ReturnType<typeof useUserCoupon>["userCoupons"],
) {
  const codes = toCodes(setting);
  if (!codes[0]) return null;
  const isRelevant = (entry: NonNullable<typeof userCoupons>[number]) =>
    entry?.active &&
    // Without a number, the coupon can be used without limit.
    (entry.remainingRedemptions ?? 1) > 0 &&
    entry.coupon?.code &&
    codes.includes(entry.coupon.code);
  return userCoupons?.find(isRelevant) ?? null;
}

const useLoyaltySetting = () =>
  useConfigValue({ setting: ConfigValue.LoyaltyProgramCouponCodes, defaultValue: "" });

/** The codes of the loyalty programme, which only accounts that own them can use. */
export function useLoyaltyCodes() {
  const [setting] = useLoyaltySetting();
  return useMemo(() => toCodes(setting), [setting]);
}

/** The user's coupon of the loyalty programme, which a booking uses when none was entered. */
export function useLoyaltyProgram() {
  const { isFetching, userCoupons } = useUserCoupon();
  const [setting, isLoaded] = useLoyaltySetting();

  const relevantUserCoupon = useMemo(
    () => findLoyaltyCoupon(setting, userCoupons),
    [setting, userCoupons],
  );

  return {
    relevantUserCoupon,
    hasCoupon: relevantUserCoupon !== null,
    isLoading: isFetching || !isLoaded,
  };
}
