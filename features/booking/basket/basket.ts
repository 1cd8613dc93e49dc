import type { ProductType, ReservationSource } from "@/api/enums";
import type { DateTime } from "@tarvik/utils/dateTime";

import type { RefusedCoupons } from "../quote/refusedCoupons";

export interface BasketProduct {
  type: ProductType;
  quantity: number;
}

/** What the customer is about to book. Its prices come from the quote. */
export interface Basket {
  bags: number;
  products: BasketProduct[];
  /** Wall-clock time at the store, whatever zone the value carries. */
  checkIn: DateTime;
  checkOut: DateTime;
  /** Codes are empty for none. */
  couponCode: string;
  refusedCoupons?: RefusedCoupons;
  referralCode: string;
  rwgToken: string;
  useTarvikCredits: boolean;
  waiveServiceFee: boolean;
  reservationSource: ReservationSource | undefined;
  /** The dates follow the store's opening hours, not the customer's choice. */
  hasDefaultDatesFromStoreHours: boolean;
  /** The id of that store. Another one has hours of its own. */
  datesOfStore?: string;
  hasChangedBags: boolean;
  hasChangedProducts: boolean;
  hasChangedDates: boolean;
  /** Not set up yet in this run of the app. */
  isLoading: boolean;
}
