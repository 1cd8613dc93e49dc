import { CouponStatus } from "@/api/enums";
import type { GeneratePriceQuoteQueryVariables } from "@/api/generated/types";

import { couponFor, refuseCoupon } from "./refusedCoupons";

const request = { storeId: "S1", couponCode: "friend" } as GeneratePriceQuoteQueryVariables;
const refuse = (code: string, ownCode = "LOYAL15") =>
  refuseCoupon(undefined, request, { code, status: CouponStatus.CouponNotFound, ownCode });

test.each([
  ["as long as nothing has refused it", undefined, request, "friend"],
  ["of the customer, once that one is refused", refuse("FRIEND"), request, "LOYAL15"],
  ["of nobody, where the customer has none", refuse("FRIEND", ""), request, ""],
  [
    "of nobody, where that is refused as well",
    refuseCoupon(refuse("FRIEND"), request, {
      code: "LOYAL15",
      status: CouponStatus.CouponExpired,
      ownCode: "LOYAL15",
    }),
    request,
    "",
  ],
  ["again at another store", refuse("FRIEND"), { ...request, storeId: "S2" }, "friend"],
  ["of nobody, where it was taken out", refuse("FRIEND"), { ...request, couponCode: "" }, ""],
])("asks for a price with the code %s", (_, refused, asked, expected) => {
  expect(couponFor(asked, refused)).toBe(expected);
});
