import type { ProductType, ReservationSource } from "@/api/enums";

import type { BasketDates } from "./basketDates";
import type { RefusedCoupons } from "./refusedCoupons";

export interface BasketProduct {
  type: ProductType;
  quantity: number;
}

/** What the customer is about to book. Its prices come from the quote. */
export interface Basket extends BasketDates {
  bags: number;
  products: BasketProduct[];
  /** Empty if there is no code. */
  couponCode: string;
  refusedCoupons?: RefusedCoupons;
  referralCode: string;
  rwgToken: string;
  useTarvikCredits: boolean;
  waiveServiceFee: boolean;
  reservationSource: ReservationSource | undefined;
  hasChangedBags: boolean;
  hasChangedProducts: boolean;
  /** No screen has built the basket yet since the app was started. */
  isLoading: boolean;
}

/** What may be written as it is. The dates only follow events. */
export type BasketUpdates = Partial<Omit<Basket, keyof BasketDates>>;
