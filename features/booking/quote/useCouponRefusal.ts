import { useBasket } from "../basket/useBasket";
import { nameOfCoupon } from "./refusedCoupons";

/** Why the last price asked for didn't take this code; nothing for one that it did. */
export const useCouponRefusal = (code: string) =>
  useBasket(({ basket }) => basket.refusedCoupons?.statuses[nameOfCoupon(code)]);
