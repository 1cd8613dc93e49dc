import type { ProductType } from "@/api/enums";
import type { GeneratePriceQuoteQueryVariables } from "@/api/generated/types";
import { toISO } from "@tarvik/utils/dateTime";

import type { Basket, BasketProduct } from "../basket/basket";

export interface BookableStore {
  id: string;
  products?: readonly ({ type?: ProductType | null } | null)[] | null;
}

export function productsOfStore(
  products: readonly BasketProduct[],
  store: BookableStore | undefined,
): BasketProduct[] {
  return products
    .filter(
      ({ type, quantity }) =>
        quantity > 0 && store?.products?.some((product) => product?.type === type),
    )
    .map(({ type, quantity }) => ({ type, quantity }));
}

/** Equal requests have equal prices: by this the app knows whose price it holds. */
export function toQuoteRequest(
  basket: Basket,
  store: BookableStore | undefined,
): GeneratePriceQuoteQueryVariables {
  return {
    storeId: store?.id ?? "",
    checkInDateNaive: toISO(basket.checkIn),
    checkOutDateNaive: toISO(basket.checkOut),
    couponCode: basket.couponCode,
    referralCode: basket.referralCode,
    bags: basket.bags,
    useCredits: basket.useTarvikCredits,
    waiveServiceFee: basket.waiveServiceFee,
    reservationSource: basket.reservationSource,
    products: productsOfStore(basket.products, store),
  };
}
