import { useBasket } from "@/features/booking";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";

/** Welcomes people whom a friend has invited, if the friend's coupon is in the basket. */
export function useReferralModal() {
  const { params } = useRouteParams();
  const { setParams } = useMainNavigation();
  const coupon = useBasket(({ basket }) => basket.couponCode);
  return {
    visible: params.referralModal === true && coupon !== "",
    coupon,
    friend: typeof params.friend === "string" ? params.friend : undefined,
    onDismiss: () => setParams({ referralModal: "", coupon }),
  };
}
