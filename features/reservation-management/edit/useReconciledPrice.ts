import { useQueryClient } from "@tanstack/react-query";

import type { GetReservationQuery } from "@/api/generated/types";
import {
  useGenerateReconciledPriceQuoteQuery,
  useGetReservationQuery,
  useTarvikSdk,
} from "@/api/hooks";
import type { Reservation } from "@/features/booking";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { toISO } from "@tarvik/utils/dateTime";
import { getQueryErrorMessage, isRefusal } from "@tarvik/utils/getQueryErrorMessage";

import { type EditedStay, getBookedProducts, type ReconciledQuote } from "./editRules";

const KEPT_MS = 30_000;

/** A price, and the booking that it was calculated for. */
export interface EditTerms {
  booked: unknown;
  quote: ReconciledQuote | undefined;
}

const toBooked = (reservation: GetReservationQuery["reservation"]) =>
  reservation && {
    products: getBookedProducts(reservation),
    dates: [reservation.checkInDate, reservation.checkOutDate],
  };

/** Loads what the change costs or refunds. */
export function useReconciledPrice(reservation: Reservation, stay: EditedStay, isShown: boolean) {
  const queryClient = useQueryClient();
  const sdk = useTarvikSdk();
  const { id: reservationId } = reservation;
  const { dates, products, isChanged, hasProducts } = stay;
  const variables = {
    reservationId,
    checkInDateNaive: toISO(dates.checkIn),
    checkOutDateNaive: toISO(dates.checkOut),
    useCredits: true,
    products: products.map(({ type, quantity }) => ({ type, quantity })),
  };
  const enabled = isShown && isChanged && hasProducts;
  const { data, error, isError, isLoading } = useGenerateReconciledPriceQuoteQuery(variables, {
    enabled,
    gcTime: KEPT_MS,
  });
  const { hasFailed, retry } = useFailedQuery("GenerateReconciledPriceQuote");
  const quote = data?.generateReconciledStoragePriceQuote?.reconciledPriceQuote ?? undefined;
  const isRefused = isError && isRefusal(error);
  // If there is an older price, don't report that it couldn't be updated: the press to confirm asks
  // again.
  const isMissing = !data && hasFailed;

  /**
   * Asks for the price and the booking as of now. The sheet then shows them, too. This goes past
   * the cache, which would wait for a lost network to return and then send a change that the
   * customer has long forgotten.
   */
  async function askTerms(): Promise<EditTerms> {
    const [price, latest] = await Promise.all([
      sdk.GenerateReconciledPriceQuote(variables),
      sdk.GetReservation({ id: reservationId }),
    ]);
    queryClient.setQueryData(useGenerateReconciledPriceQuoteQuery.getKey(variables), price);
    queryClient.setQueryData(useGetReservationQuery.getKey({ id: reservationId }), latest);
    return {
      booked: toBooked(latest.reservation),
      quote: price.generateReconciledStoragePriceQuote?.reconciledPriceQuote ?? undefined,
    };
  }

  return {
    quote: enabled && !isRefused ? quote : undefined,
    /** The back end's code for why this change isn't possible. */
    refusal: enabled && isRefused ? getQueryErrorMessage(error) : undefined,
    hasFailed: enabled && isMissing && !isRefused,
    isLoading: isLoading && !isMissing,
    retry: () => void retry(),
    terms: { booked: toBooked(reservation), quote } satisfies EditTerms,
    askTerms,
  };
}

export type ReconciledPrice = ReturnType<typeof useReconciledPrice>;
