import { useEffect, useEffectEvent } from "react";

import { HelpReason } from "@/api/helpReason";
import { settleReplacedBookings, useReplacedBooking } from "@/features/booking";
import { useAuth } from "@tarvik/auth/useAuth";
import { Datadog } from "@tarvik/datadog/datadog";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Intercom } from "@tarvik/intercom/intercom";
import { useInvalidateQueries } from "@tarvik/query-cache/useInvalidateQueries";
import { useToast } from "@tarvik/rn-components/useToast";

import { followUpMoves } from "./followUpMoves";
import { useOpenMoves } from "./openMoves";
import { useMovedText } from "./useMovedText";

/** Brings to an end what an app that was closed, or a bad network, has left open. */
export function FollowUpChanges() {
  const { t } = useTranslation();
  const toast = useToast();
  const invalidateQueries = useInvalidateQueries();
  const changedAt = useReplacedBooking.useChangedAt();
  const { authenticated } = useAuth();

  useEffect(() => void followUpMoves(), []);
  const found = useOpenMoves.useFound();
  const getMovedText = useMovedText();
  const tellFound = useEffectEvent(() => {
    for (const each of found) toast.success(getMovedText(each));
    void invalidateQueries("GetUserReservations", "GetReservations", "GetReservation");
  });
  useEffect(() => {
    if (found.length > 0) tellFound();
  }, [found]);

  const settle = useEffectEvent(async () => {
    for (const { id, storeName: store } of await settleReplacedBookings()) {
      toast.error(t("screens.checkout.replacedBookingFailed", { store }));
      // Two bookings are paid: a person has to sort that out.
      await Intercom.presentMessageComposer(`${HelpReason.NEED_HELP_WITH_BOOKING}, ${id}`);
    }
  });
  useEffect(() => {
    settle().catch((error) => Datadog.addError(error));
  }, [changedAt, authenticated]);

  return null;
}
