import { useCallback } from "react";

import { useBasketProducts } from "../basket/useBasket";
import { useStorageSpot } from "../storageSpot/StorageSpotProvider";
import { productsOfStore } from "./quoteRequest";

/** Tells which of the basket's products the current store takes. */
export function useProductsPayload() {
  const store = useStorageSpot();
  const products = useBasketProducts();
  const filterProductsForStore = useCallback(
    () => ({ products: productsOfStore(products, store) }),
    [products, store],
  );
  return { filterProductsForStore };
}
