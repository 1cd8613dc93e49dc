import { RedeemCouponScreen } from "@/features/checkout/side/RedeemCouponScreen";
import { storeWithCheckoutScreen } from "@/features/checkout/side/storeWithCheckoutScreen";

export default storeWithCheckoutScreen(RedeemCouponScreen, "redeemCoupon");
