import type { CouponStatus } from "@/api/enums";
import type { GeneratePriceQuoteQueryVariables } from "@/api/generated/types";

/** Codes that a price has refused. Another stay or store may take them. */
export interface RefusedCoupons {
  /** What the price was asked for, without a code. */
  request: string;
  /** By code in capitals. */
  statuses: Partial<Record<string, CouponStatus>>;
  /** The customer's own coupon, which counts where nobody enters one. */
  ownCode: string;
}

type Request = GeneratePriceQuoteQueryVariables;

const nameOf = (request: Request) => JSON.stringify({ ...request, couponCode: "" });
export const nameOfCoupon = (code: string) => code.trim().toUpperCase();

/**
 * The code to ask for a price with. A refused one would be priced but never booked, and keep away
 * the discount that counts without it: the customer's own, or a new store's.
 */
export function couponFor(request: Request, refused: RefusedCoupons | undefined) {
  const wished = request.couponCode ?? "";
  if (!wished || refused?.request !== nameOf(request)) return wished;
  return (
    [wished, refused.ownCode].find((code) => code && !refused.statuses[nameOfCoupon(code)]) ?? ""
  );
}

export function refuseCoupon(
  refused: RefusedCoupons | undefined,
  request: Request,
  { code, status, ownCode }: { code: string; status: CouponStatus; ownCode: string },
): RefusedCoupons {
  const name = nameOf(request);
  const others = refused?.request === name ? refused.statuses : {};
  return { request: name, statuses: { ...others, [nameOfCoupon(code)]: status }, ownCode };
}
