import { useContext } from "react";

import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";

import type { PriceQuote } from "./priceQuote";

interface PriceQuoteValue {
  /** The last price known: while another basket's is loading, that of the former one. */
  priceQuote: PriceQuote | undefined;
  /** The back end's code when it refused. */
  error: string | undefined;
}

export const [PriceQuoteContext, usePriceQuote] =
  createNonNullableContext<PriceQuoteValue>("PriceQuote");

/** The price, where there is a checkout. */
export const useMaybePriceQuote = () => useContext(PriceQuoteContext)?.priceQuote;
