import { useContext } from "react";

import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";

import type { PriceQuote } from "./priceQuote";

interface PriceQuoteValue {
  /** The last known price. While a changed basket's price loads, this is still the old one. */
  priceQuote: PriceQuote | undefined;
  /** The back end's error code, if it refused to give a price. */
  error: string | undefined;
}

export const [PriceQuoteContext, usePriceQuote] =
  createNonNullableContext<PriceQuoteValue>("PriceQuote");

/** The price, or undefined outside the checkout. */
export const useMaybePriceQuote = () => useContext(PriceQuoteContext)?.priceQuote;
