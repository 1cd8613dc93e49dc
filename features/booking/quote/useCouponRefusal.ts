import { nameOfCoupon } from "../basket/refusedCoupons";
import { useBasket } from "../basket/useBasket";

/** Why the last price didn't accept this code. Undefined if it did. */
export const useCouponRefusal = (code: string) =>
  useBasket(({ basket }) => basket.refusedCoupons?.statuses[nameOfCoupon(code)]);
