import type { CouponStatus } from "@/api/enums";
import type { GeneratePriceQuoteQueryVariables } from "@/api/generated/types";

/**
 * Promo codes that the back end has refused for one stay at one store. Another stay or store may
 * accept them.
 */
export interface RefusedCoupons {
  /** The request for the price, without its code. */
  request: string;
  /** Why each code was refused. The keys are in capitals. */
  statuses: Partial<Record<string, CouponStatus>>;
  /** The code of the customer's own coupon, which is used if they enter none. */
  ownCode: string;
}

type Request = GeneratePriceQuoteQueryVariables;

const nameOf = (request: Request) => JSON.stringify({ ...request, couponCode: "" });
export const nameOfCoupon = (code: string) => code.trim().toUpperCase();

/**
 * Chooses the code for a price request. If the entered one was refused, takes the customer's own
 * coupon or none. With a refused code, the back end would leave out other discounts, such as the
 * customer's own or a new store's.
 */
export function couponFor(request: Request, refused: RefusedCoupons | undefined) {
  const entered = request.couponCode ?? "";
  if (!entered || refused?.request !== nameOf(request)) return entered;
  return (
    [entered, refused.ownCode].find((code) => code && !refused.statuses[nameOfCoupon(code)]) ?? ""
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
