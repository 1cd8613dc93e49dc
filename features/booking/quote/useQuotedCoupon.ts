import type { CouponStatus } from "@/api/enums";
import { createZustandStore } from "@tarvik/storage/createZustandStore";

interface QuotedCoupon {
  code: string | undefined;
  status: CouponStatus | undefined;
}

/** What the last price said of its coupon: a code from a link is a wish until then. */
export const useQuotedCoupon = createZustandStore<QuotedCoupon>({
  name: "useQuotedCoupon",
  initializer: () => ({ code: undefined, status: undefined }),
});
