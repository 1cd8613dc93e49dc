import { authRequired } from "@/features/accounts";
import { RedeemCouponScreen } from "@/features/checkout/side/RedeemCouponScreen";

export default authRequired(RedeemCouponScreen);
