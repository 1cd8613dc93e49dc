import type { useLoyaltyProgram } from "@/features/customer";

type UserCoupon = ReturnType<typeof useLoyaltyProgram>["relevantUserCoupon"];

/**
 * The percentage that a coupon takes off. Coupons for a sum of money have a `value`, too, but it
 * means hundredths of their currency.
 */
export function getPercentage(userCoupon: UserCoupon) {
  const { type, value } = userCoupon?.coupon ?? {};
  return type === "PERCENTAGE" && value ? value : undefined;
}
