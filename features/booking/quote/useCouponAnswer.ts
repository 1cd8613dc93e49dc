import { useEffect, useEffectEvent, useRef } from "react";

import { CouponStatus } from "@/api/enums";
import type { GeneratePriceQuoteQueryVariables } from "@/api/generated/types";
import { useLoyaltyProgram } from "@/features/customer";
import { Analytics } from "@tarvik/analytics/analytics";
import { CouponEvents } from "@tarvik/analytics/events";
import { useIsShownToAsk } from "@tarvik/navigation/useScreenFocus";

import { couponFor, refuseCoupon } from "../basket/refusedCoupons";
import { getBasket, setBasket } from "../basket/useBasket";
import type { PriceQuote } from "./priceQuote";

/**
 * Remembers whether each price accepted its code. A refused code stays in the basket, as another
 * stay or store may accept it.
 */
export function useCouponAnswer(
  priceQuote: PriceQuote | undefined,
  request: GeneratePriceQuoteQueryVariables,
) {
  const coupon = priceQuote?.coupon;
  const ownCode = useLoyaltyProgram().relevantUserCoupon?.coupon?.code ?? "";
  const tracked = useRef("");
  const track = ({ code, status }: { code: string; status: CouponStatus }) => {
    // Each new price repeats the answer. Report it only once.
    if (tracked.current === `${code} ${status}`) return;
    tracked.current = `${code} ${status}`;
    if (status === CouponStatus.Valid) {
      Analytics.track(CouponEvents.CouponApplied, { coupon_id: code });
    } else Analytics.track(CouponEvents.CouponDenied, { coupon_id: code, reason: status });
  };
  // If the customer tries another code and it is refused, the last accepted one returns.
  const lastTaken = useRef("");
  const settle = useEffectEvent(() => {
    const basket = getBasket();
    let { couponCode, refusedCoupons } = basket;
    if (coupon?.code) track(coupon);
    if (coupon?.code && coupon.status !== CouponStatus.Valid) {
      refusedCoupons = refuseCoupon(refusedCoupons, request, { ...coupon, ownCode });
    }
    const isTaken = couponFor({ ...request, couponCode }, refusedCoupons) === couponCode;
    if (isTaken) lastTaken.current = couponCode;
    else couponCode = lastTaken.current || couponCode;
    if (couponCode === basket.couponCode && refusedCoupons === basket.refusedCoupons) return;
    setBasket({ couponCode, refusedCoupons });
  });
  const isPriced = priceQuote !== undefined;
  // Do this only on the visible screen. A screen below may be about another store, and the two
  // would overwrite each other's refusals for ever.
  const isShown = useIsShownToAsk();
  useEffect(() => {
    if (isPriced && isShown) settle();
  }, [isPriced, isShown, coupon]);

  // The customer's own coupon may load after the price, and is gone after signing out.
  useEffect(() => {
    const { refusedCoupons } = getBasket();
    if (refusedCoupons) setBasket({ refusedCoupons: { ...refusedCoupons, ownCode } });
  }, [ownCode]);
}
