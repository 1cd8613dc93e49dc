import type { ProductType } from "@/api/enums";
import type { GeneratePriceQuoteQueryVariables } from "@/api/generated/types";
import { toISO } from "@tarvik/utils/dateTime";

import type { Basket, BasketProduct } from "../basket/basket";
import { getTotalProductAmount } from "../products/products";
import { couponFor } from "./refusedCoupons";

export interface BookableStore {
  id: string;
  products?: readonly ({ type?: ProductType | null } | null)[] | null;
}

/**
 * What of the basket the store takes. Where that is nothing, as many of its own size: an empty
 * list would be priced by one count and booked by another.
 */
export function productsOfStore(
  products: readonly BasketProduct[],
  store: Pick<BookableStore, "products"> | undefined,
): BasketProduct[] {
  const offered = store?.products?.flatMap((product) => product?.type ?? []) ?? [];
  const accepted = products
    .filter(({ type, quantity }) => quantity > 0 && offered.includes(type))
    .map(({ type, quantity }) => ({ type, quantity }));
  const [type] = offered;
  const quantity = getTotalProductAmount(products);
  return accepted.length === 0 && type && quantity > 0 ? [{ type, quantity }] : accepted;
}

/** Equal requests have equal prices: by this the app knows whose price it holds. */
export function toQuoteRequest(
  basket: Basket,
  store: BookableStore | undefined,
): GeneratePriceQuoteQueryVariables {
  const products = productsOfStore(basket.products, store);
  const request = {
    storeId: store?.id ?? "",
    checkInDateNaive: toISO(basket.checkIn),
    checkOutDateNaive: toISO(basket.checkOut),
    couponCode: basket.couponCode,
    referralCode: basket.referralCode,
    bags: getTotalProductAmount(products) || basket.bags,
    useCredits: basket.useTarvikCredits,
    waiveServiceFee: basket.waiveServiceFee,
    reservationSource: basket.reservationSource,
    products,
  };
  return { ...request, couponCode: couponFor(request, basket.refusedCoupons) };
}
