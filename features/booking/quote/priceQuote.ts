import type { CouponStatus, ProductType, ReservationSource } from "@/api/enums";
import type { StoragePriceQuoteFragment } from "@/api/generated/types";

/** A price. All amounts are in hundredths of the currency's unit. */
export interface PriceQuote {
  bags: number;
  currency: string;
  days: number;
  nonBillableDays: number;
  pricePerBagPerDay: number;
  totalBagsPrice: number;
  serviceFee: { total: number; perBag: number };
  creditsUsed: number;
  totalToPayWithCard: number;
  reservationSource: ReservationSource | undefined;
  discount: number;
  coupon: { code: string; status: CouponStatus } | null;
  products: QuotedProduct[];
}

export interface QuotedProduct {
  type?: ProductType | null;
  price?: number | null;
  quantity?: number | null;
  serviceFee?: number | null;
  dimensions?: string | null;
}

type ServerQuote = StoragePriceQuoteFragment;
type ValidQuote = ServerQuote &
  Record<"serviceFee" | "subTotal" | "numberOfDays" | "nonBillableDays" | "total", number> & {
    currency: string;
  };

export function isValidPriceQuote(quote: ServerQuote | null | undefined): quote is ValidQuote {
  if (!quote?.currency) return false;
  const { serviceFee, subTotal, numberOfDays, nonBillableDays, total } = quote;
  return [serviceFee, subTotal, numberOfDays, nonBillableDays, total].every(
    (value) => typeof value === "number",
  );
}

export function amountFrom(
  { paymentBreakdown }: Pick<ServerQuote, "paymentBreakdown">,
  source: "CARD" | "CREDITS" | "STORE",
) {
  return paymentBreakdown?.find((entry) => entry?.source === source)?.amount ?? 0;
}

export function parsePriceQuote(quote: ServerQuote | null | undefined): PriceQuote | undefined {
  if (!isValidPriceQuote(quote)) return undefined;
  const { couponCode, couponStatus } = quote;
  return {
    bags: quote.bags ?? 0,
    currency: quote.currency,
    days: quote.numberOfDays,
    nonBillableDays: quote.nonBillableDays,
    pricePerBagPerDay: quote.pricePerBag ?? 0,
    totalBagsPrice: quote.subTotal,
    serviceFee: { total: quote.serviceFee, perBag: quote.serviceFeePerBag ?? 0 },
    creditsUsed: amountFrom(quote, "CREDITS"),
    totalToPayWithCard: amountFrom(quote, "CARD"),
    reservationSource: quote.reservationSource ?? undefined,
    discount: quote.discount ?? 0,
    coupon: couponCode && couponStatus ? { code: couponCode, status: couponStatus } : null,
    products: (quote.products ?? []).filter((product) => product !== null),
  };
}

/** Whether there is nothing to pay. Without a breakdown, that isn't known, so the answer is no. */
export function isFree(quote: ServerQuote | null | undefined) {
  return (
    isValidPriceQuote(quote) &&
    Boolean(quote.paymentBreakdown) &&
    amountFrom(quote, "CARD") === 0 &&
    amountFrom(quote, "STORE") === 0
  );
}

/** The coupon's code if it was accepted. Refused ones aren't sent with a booking. */
export function acceptedCoupon(quote: ServerQuote | null | undefined) {
  return quote?.couponStatus === "VALID" ? (quote.couponCode ?? "") : "";
}
