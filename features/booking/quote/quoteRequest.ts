import type { ProductType } from "@/api/enums";
import type { GeneratePriceQuoteQueryVariables } from "@/api/generated/types";
import { toISO } from "@tarvik/utils/dateTime";

import type { Basket, BasketProduct } from "../basket/basket";
import { couponFor } from "../basket/refusedCoupons";
import { getTotalProductAmount } from "../products/products";

export interface BookableStore {
  id: string;
  products?: readonly ({ type?: ProductType | null } | null)[] | null;
}

/**
 * The bags in the basket that the store takes. If it takes none of them, returns the same number in
 * a size that it offers: for an empty list, the back end would price one number of bags and book
 * another.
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

/**
 * Builds the request for the basket's price. Equal requests have equal prices, so the app uses this
 * to tell which basket a price belongs to.
 */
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
