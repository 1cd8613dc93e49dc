import { CouponStatus } from "@/api/enums";
import type { GeneratePriceQuoteQueryVariables } from "@/api/generated/types";

import { getBasket, setBasket } from "../basket/useBasket";
import type { BookingSdk } from "./bookingRun";

/**
 * Some coupons are good for one booking. Left in the basket, such a one would promise the next
 * booking a discount that doesn't come, and keep a new store's own away.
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
