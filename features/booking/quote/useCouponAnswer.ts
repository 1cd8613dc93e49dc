import { useEffect, useEffectEvent, useRef } from "react";

import { CouponStatus } from "@/api/enums";
import type { GeneratePriceQuoteQueryVariables } from "@/api/generated/types";
import { Analytics } from "@tarvik/analytics/analytics";
import { CouponEvents } from "@tarvik/analytics/events";
import { useIsShownToAsk } from "@tarvik/navigation/useScreenFocus";

import { getBasket, setBasket } from "../basket/useBasket";
import { useLoyaltyProgram } from "../user/useUserCoupon";
import type { PriceQuote } from "./priceQuote";
import { couponFor, refuseCoupon } from "./refusedCoupons";

/**
 * Learns from each price what became of its code. A refused one stays in the basket as a wish, for
 * another stay or store.
 */
export function useCouponAnswer(
  priceQuote: PriceQuote | undefined,
  request: GeneratePriceQuoteQueryVariables,
) {
  const coupon = priceQuote?.coupon;
  const ownCode = useLoyaltyProgram().relevantUserCoupon?.coupon?.code ?? "";
  const tracked = useRef("");
  const track = ({ code, status }: { code: string; status: CouponStatus }) => {
    // The same answer comes again with each new price.
    if (tracked.current === `${code} ${status}`) return;
    tracked.current = `${code} ${status}`;
    if (status === CouponStatus.Valid) {
      Analytics.track(CouponEvents.CouponApplied, { coupon_id: code });
    } else Analytics.track(CouponEvents.CouponDenied, { coupon_id: code, reason: status });
  };
  // Who tries another code, and finds it refused, keeps the one that counted before.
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
  // A screen below may be another store's: the two would undo each other's refusals for good.
  const isShown = useIsShownToAsk();
  useEffect(() => {
    if (isPriced && isShown) settle();
  }, [isPriced, isShown, coupon]);

  // The customer's own may come later than the price, and goes with them.
  useEffect(() => {
    const { refusedCoupons } = getBasket();
    if (refusedCoupons) setBasket({ refusedCoupons: { ...refusedCoupons, ownCode } });
  }, [ownCode]);
}
