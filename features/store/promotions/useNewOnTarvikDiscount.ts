import { NEW_ON_TARVIK_DISCOUNT_CODE, useBasket } from "@/features/booking";
import { useLoyaltyProgram } from "@/features/customer";

/** New stores give a discount to people who have no other one. */
export function useNewOnTarvikDiscount({ isNewOnTarvik }: { isNewOnTarvik: boolean }) {
  const coupon = useBasket(({ basket }) => basket.couponCode);
  const { relevantUserCoupon } = useLoyaltyProgram();
  const hasOtherDiscount = coupon
    ? coupon !== NEW_ON_TARVIK_DISCOUNT_CODE
    : Boolean(relevantUserCoupon);
  return { showDiscountOnNewStores: isNewOnTarvik && !hasOtherDiscount };
}
