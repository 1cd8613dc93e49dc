import { CouponStatus } from "@/api/enums";
import type { GeneratePriceQuoteQueryVariables } from "@/api/generated/types";

import { getBasket, setBasket } from "../basket/useBasket";
import type { BookingSdk } from "./bookingRun";

/**
 * Takes a coupon that is used up out of the basket. Otherwise the next booking would promise a
 * discount that it doesn't get, and miss the one that new stores give without a code.
 */
export async function dropUsedCoupon(
  { GeneratePriceQuote }: Pick<BookingSdk, "GeneratePriceQuote">,
  request: GeneratePriceQuoteQueryVariables,
) {
  const { couponCode } = request;
  if (!couponCode) return;
  const { generateStoragePriceQuote } = await GeneratePriceQuote(request);
  const { couponStatus } = generateStoragePriceQuote ?? {};
  const isUsedUp = Boolean(couponStatus) && couponStatus !== CouponStatus.Valid;
  if (isUsedUp && getBasket().couponCode === couponCode) setBasket({ couponCode: "" });
}
