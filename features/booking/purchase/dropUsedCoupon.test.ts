import type { GeneratePriceQuoteQuery } from "@/api/generated/types";

import { getBasket, setBasket } from "../basket/useBasket";
import { toQuoteRequest } from "../quote/quoteRequest";
import { dropUsedCoupon } from "./dropUsedCoupon";

test.each([
  ["a coupon that the booking has used up goes", "COUPON_USER_LIMIT_EXCEEDED", "ONCE", ""],
  ["one that still counts stays for the next booking", "VALID", "ONCE", "ONCE"],
  ["so does one that was typed meanwhile", "COUPON_USER_LIMIT_EXCEEDED", "OTHER", "OTHER"],
])("%s", async (_, couponStatus, inBasket, left) => {
  const request = toQuoteRequest({ ...getBasket(), couponCode: "ONCE" }, undefined);
  setBasket({ couponCode: inBasket });
  const quote = { generateStoragePriceQuote: { couponStatus } } as GeneratePriceQuoteQuery;
  await dropUsedCoupon({ GeneratePriceQuote: async () => quote }, request);
  expect(getBasket().couponCode).toBe(left);
});
