import type { GeneratePriceQuoteQuery } from "@/api/generated/types";

import { getBasket, setBasket } from "../basket/useBasket";
import { toQuoteRequest } from "../quote/quoteRequest";
import { dropUsedCoupon } from "./dropUsedCoupon";

test.each([
  ["a coupon that was used up leaves the basket", "COUPON_USER_LIMIT_EXCEEDED", "ONCE", ""],
  ["a coupon that is still valid stays for the next booking", "VALID", "ONCE", "ONCE"],
  ["a coupon that was typed meanwhile stays", "COUPON_USER_LIMIT_EXCEEDED", "OTHER", "OTHER"],
])("%s", async (_, couponStatus, inBasket, left) => {
  const request = toQuoteRequest({ ...getBasket(), couponCode: "ONCE" }, undefined);
  setBasket({ couponCode: inBasket });
  const quote = { generateStoragePriceQuote: { couponStatus } } as GeneratePriceQuoteQuery;
  await dropUsedCoupon({ GeneratePriceQuote: async () => quote }, request);
  expect(getBasket().couponCode).toBe(left);
});
