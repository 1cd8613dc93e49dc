import { CouponStatus, type ProductType } from "@/api/enums";

import type { PriceQuote } from "./priceQuote";

/** Amounts are hundredths of the currency's unit, negative where a line lowers the price. */
export type PriceLine =
  | { kind: "product"; amount: number; type: ProductType; price: number; quantity: number }
  | { kind: "discount"; amount: number; couponCode: string | undefined }
  /** What the store's own offer takes off, such as a hotel guest's free days. */
  | { kind: "promotion"; amount: number }
  | { kind: "fees"; amount: number }
  | { kind: "credits"; amount: number };

/** What a price is made of: the lines add up to what is left to pay. */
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
