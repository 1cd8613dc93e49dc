import { CouponStatus } from "@/api/enums";
import type { GeneratePriceQuoteQueryVariables } from "@/api/generated/types";

import { couponFor, refuseCoupon } from "./refusedCoupons";

const request = { storeId: "S1", couponCode: "friend" } as GeneratePriceQuoteQueryVariables;
const refuse = (code: string, ownCode = "LOYAL15") =>
  refuseCoupon(undefined, request, { code, status: CouponStatus.CouponNotFound, ownCode });

test.each([
  ["with the entered code", undefined, request, "friend"],
  [
    "with the customer's own code, if the entered one was refused",
    refuse("FRIEND"),
    request,
    "LOYAL15",
  ],
  ["without a code, if the customer has none of their own", refuse("FRIEND", ""), request, ""],
  [
    "without a code, if the customer's own was refused, too",
    refuseCoupon(refuse("FRIEND"), request, {
      code: "LOYAL15",
      status: CouponStatus.CouponExpired,
      ownCode: "LOYAL15",
    }),
    request,
    "",
  ],
  [
    "with the refused code again, at another store",
    refuse("FRIEND"),
    { ...request, storeId: "S2" },
    "friend",
  ],
  [
    "without a code, if the customer has removed it",
    refuse("FRIEND"),
    { ...request, couponCode: "" },
    "",
  ],
])("asks for a price %s", (_, refused, asked, expected) => {
  expect(couponFor(asked, refused)).toBe(expected);
});
