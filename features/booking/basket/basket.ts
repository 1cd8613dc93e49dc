import type { ProductType, ReservationSource } from "@/api/enums";
import type { DateTime } from "@tarvik/utils/dateTime";

import type { RefusedCoupons } from "../quote/refusedCoupons";
import type { StayDates } from "./basketDates";

export interface BasketProduct {
  type: ProductType;
  quantity: number;
}

export interface ReadStay extends StayDates {
  /** Absent as long as only a link has named the times. */
  storeId?: string;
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
  /** What the customer has read, or a link has named: if the clock changes it, they are told. */
  readStay?: ReadStay;
  hasChangedBags: boolean;
  hasChangedProducts: boolean;
  hasChangedDates: boolean;
  /** Not set up yet in this run of the app. */
  isLoading: boolean;
}
