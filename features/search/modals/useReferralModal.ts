import { useBasket } from "@/features/booking";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";

/** Welcomes whom a friend has sent, if the friend's code is there to be used. */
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
