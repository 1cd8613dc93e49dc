import { useQueryClient } from "@tanstack/react-query";
import { useState } from "react";

import type { GetReservationQuery } from "@/api/generated/types";
import { useGetReservationQuery, useTarvikSdk } from "@/api/hooks";
import { useReservationNonces } from "@/api/nonces/useReservationNonces";
import { howToEdit, type Reservation, useChangeEngine } from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { OrderEvents } from "@tarvik/analytics/events";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useToast } from "@tarvik/rn-components/useToast";
import { getQueryErrorMessage, isQueryError } from "@tarvik/utils/getQueryErrorMessage";

import { lookForMoved } from "../rebook/lookForMoved";
import { type EditedStay, isEditDone, toEditInput } from "./editRules";
import { isSameBooking, type ReconciledPrice } from "./useReconciledPrice";

interface Options {
  reservation: Reservation;
  getRefusalText: (code: string) => string;
  onDone: (hasMoneyBack: boolean) => void;
  /** Somebody else has changed the booking: what was wished for it may make no sense any more. */
  onOvertaken: () => void;
}

/** Sends the changed stay at the price on screen, or shows the new one and sends nothing. */
export function useEditBooking({ reservation, getRefusalText, onDone, onOvertaken }: Options) {
  const { t } = useTranslation();
  const toast = useToast();
  const sdk = useTarvikSdk();
  const engine = useChangeEngine();
  const queryClient = useQueryClient();
  const { updateNonceData } = useReservationNonces();
  const [isSending, setIsSending] = useState(false);

  async function edit(stay: EditedStay, price: ReconciledPrice) {
    const { id } = reservation;
    const pricesKey = ["GenerateReconciledPriceQuote", { reservationId: id }];
    const input = toEditInput(id, stay);
    const { terms: shown, askTerms } = price;
    setIsSending(true);
    const outcome = await engine.change({
      reservationId: id,
      name: JSON.stringify(["edit", input]),
      shown,
      askTerms,
      send: () => sdk.EditReservation({ input }),
      isDone: (latest) => isEditDone(latest, stay),
    });
    setIsSending(false);

    if (outcome.kind === "done") {
      // Prices of the booking as it was.
      queryClient.removeQueries({ queryKey: pricesKey });
      updateNonceData(id, { checkOutDate: stay.dates.checkOut.toISO() ?? "" });
      const { quote } = shown;
      if (quote) {
        Analytics.track(OrderEvents.OrderUpdated, {
          order_id: id,
          changedBags: stay.hasMoreBags,
          changedDates: stay.hasOtherDates,
          reconciledCharge: quote.total,
        });
      }
      onDone(Boolean(quote?.refundBreakdown?.some((part) => part?.amount)));
      return outcome.kind;
    }
    // It may have been moved by a press that got no answer: its page then leads on.
    void lookForMoved();
    const latest = queryClient.getQueryData<GetReservationQuery>(
      useGetReservationQuery.getKey({ id }),
    )?.reservation;
    // Cancelled by now, it has nothing left to change, and its page says so.
    if (latest && howToEdit(latest) === "none") return outcome.kind;
    if (outcome.kind === "changed") {
      toast.error(t("cmp.editBookingModal.components.content.changedMeanwhile"));
      if (!isSameBooking(outcome.terms, shown)) onOvertaken();
    } else if (outcome.kind === "refused" && isQueryError(outcome.error)) {
      toast.error(getRefusalText(getQueryErrorMessage(outcome.error)));
      // The booking may be another one by now, and the price refused.
      void queryClient.invalidateQueries({ queryKey: ["GetReservation"] });
      void queryClient.invalidateQueries({ queryKey: pricesKey });
    } else toast.error(t("cmp.failedOverlay.noConnection"));
    return outcome.kind;
  }

  return { edit, isSending };
}
