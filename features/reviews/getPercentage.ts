import type { useLoyaltyProgram } from "@/features/booking";

type UserCoupon = ReturnType<typeof useLoyaltyProgram>["relevantUserCoupon"];

/** What a coupon takes off in per cent; one of money has a value, too, but in hundredths. */
export function getPercentage(userCoupon: UserCoupon) {
  const { type, value } = userCoupon?.coupon ?? {};
  return type === "PERCENTAGE" && value ? value : undefined;
}
