import { useCallback } from "react";

import { useRedeemCouponMutation } from "@/api/hooks";
import { getBasket, setBasket, useLoyaltyProgram, useUser } from "@/features/booking";
import { useInvalidateQueries } from "@tarvik/query-cache/useInvalidateQueries";

import { useReadProfile } from "./useReadProfile";

type Balances =
  readonly ({ amount?: number | null; currency?: string | null } | null)[] | null | undefined;

/** Whether any currency has more than before. */
export function hasMoreCredits(before: Balances, after: Balances) {
  const amountIn = (balances: Balances, currency: string | null | undefined) =>
    balances?.find((each) => each?.currency === currency)?.amount ?? 0;
  return (after ?? []).some((each) => (each?.amount ?? 0) > amountIn(before, each?.currency));
}

/** Turns a gift code into credits. Answers why not: the coupon's status, if there was an answer. */
export function useRedeemCoupon() {
  const { mutateAsync: redeem } = useRedeemCouponMutation();
  const { user } = useUser();
  const readProfile = useReadProfile();
  const invalidateQueries = useInvalidateQueries();
  const { creditsBalances } = user;
  const ownCode = useLoyaltyProgram().relevantUserCoupon?.coupon?.code ?? "";

  return useCallback(
    async (couponCode: string): Promise<{ isRedeemed: boolean; status?: string }> => {
      const status = await redeem({ input: { couponCode } }).then(
        (reply) => reply.redeemCoupon?.status ?? "",
        () => undefined,
      );
      const profile = await readProfile();
      // A request that was lost or sent twice reads as a failure, though the credits have come.
      const isRedeemed =
        status === "success" || hasMoreCredits(creditsBalances, profile?.creditsBalances);
      if (isRedeemed) {
        // Typed as a promo code before, it would stand in the checkout as a refused one.
        const isWished = getBasket().couponCode.toUpperCase() === couponCode.trim().toUpperCase();
        if (isWished) setBasket({ couponCode: ownCode });
        void invalidateQueries("GeneratePriceQuote");
      }
      return { isRedeemed, status };
    },
    [redeem, readProfile, invalidateQueries, creditsBalances, ownCode],
  );
}
