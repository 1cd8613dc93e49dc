import { CouponStatus, type ProductType } from "@/api/enums";

import type { PriceQuote } from "./priceQuote";

/**
 * A line of the price. Amounts are in hundredths of the currency's unit, and negative if they lower
 * the price.
 */
export type PriceLine =
  | { kind: "product"; amount: number; type: ProductType; price: number; quantity: number }
  | { kind: "discount"; amount: number; couponCode: string | undefined }
  /** The store's own discount, such as free days for a hotel's guests. */
  | { kind: "promotion"; amount: number }
  | { kind: "fees"; amount: number }
  | { kind: "credits"; amount: number };

/** Splits a price into lines, which add up to what is left to pay. */
export function getPriceLines(quote: PriceQuote): PriceLine[] {
  const { days, coupon, discount, serviceFee, creditsUsed, totalBagsPrice } = quote;
  const products = quote.products.flatMap(({ type, price, quantity }) =>
    type && price && quantity
      ? [{ kind: "product" as const, amount: price * quantity * days, type, price, quantity }]
      : [],
  );
  const fullPrice = products.reduce((sum, { amount }) => sum + amount, 0);
  const couponCode = coupon?.status === CouponStatus.Valid ? coupon.code : undefined;
  const reductions: PriceLine[] = [
    { kind: "discount", amount: -discount, couponCode },
    { kind: "promotion", amount: products.length > 0 ? totalBagsPrice - fullPrice : 0 },
    { kind: "credits", amount: -creditsUsed },
  ];
  return [
    ...products,
    ...reductions.filter(({ amount }) => amount !== 0),
    { kind: "fees", amount: serviceFee.total },
  ];
}
