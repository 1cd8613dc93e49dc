import { useBasket } from "../basket/useBasket";
import { nameOfCoupon } from "./refusedCoupons";

/** Why the last price didn't accept this code. Undefined if it did. */
export const useCouponRefusal = (code: string) =>
  useBasket(({ basket }) => basket.refusedCoupons?.statuses[nameOfCoupon(code)]);
