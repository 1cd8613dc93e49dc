import { useEffect, useRef, useState } from "react";

import { RefundReason } from "@/api/enums";
import { dropNonce } from "@/api/nonces/movedNonce";
import {
  DATE_TIME_FORMAT,
  getReservationDate,
  type Reservation,
  setBasket,
  useChangeEngine,
} from "@/features/booking";
import { getProductRouteParams } from "@/features/stay";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useToast } from "@tarvik/rn-components/useToast";
import { getQueryErrorMessage } from "@tarvik/utils/getQueryErrorMessage";

import { getBookedProducts } from "../edit/editRules";
import { moves } from "./appMoves";
import { followUpMoves } from "./followUpMoves";
import { toMoveChange } from "./moves";
import { replaceByCheckout } from "./replaceByCheckout";
import { routesTo } from "./useMovedBooking";

const NOT_ENOUGH_CREDITS_ERROR = "insufficient_credits_to_place_reservation";

interface Wish {
  newStoreId: string;
  reason?: RefundReason;
}

interface Options {
  oldReservation: Reservation;
  onRebook?: () => void;
}

/** Moves a booking to another store in one request, for the same money. */
export function useRebookAtSelectedStore({ oldReservation, onRebook }: Options) {
  const { t } = useTranslation();
  const toast = useToast();
  const navigation = useMainNavigation();
  const engine = useChangeEngine();
  const openCheckout = useCheckoutInstead();
  const isLeft = useIsLeft();
  const [isLoading, setIsLoading] = useState(false);
  // The booking may be at the new store already, and nobody has said under which id.
  const [isUnanswered, setIsUnanswered] = useState(false);
  useEffect(() => {
    if (isUnanswered) return () => void followUpMoves();
  }, [isUnanswered]);

  function show({ id }: { id: string }) {
    toast.success(t("hook.useRebookAtSelectedStore.success2"));
    if (!isLeft.current) {
      navigation.reset({ routes: routesTo(id) });
    }
    // Not before the screen has gone: without it, this one asks for a sign-in.
    void dropNonce(oldReservation.id);
    onRebook?.();
  }

  /** True when the booking is at the new store. */
  async function rebook(wish: Wish) {
    const { id: reservationId, status } = oldReservation;
    setIsLoading(true);
    // What was cancelled before has no price that could go along.
    if (status === "CANCELLED" && !isUnanswered) {
      await openCheckout(oldReservation, wish);
      setIsLoading(false);
      return false;
    }
    const outcome = await engine.change(toMoveChange(moves, { reservationId, ...wish }));
    if (outcome.kind === "done" && outcome.answer) {
      show(outcome.answer.reservation);
      return true;
    }
    if (outcome.kind !== "refused") {
      toast.error(t("cmp.failedOverlay.noConnection"));
    } else if (getQueryErrorMessage(outcome.error as Error) === NOT_ENOUGH_CREDITS_ERROR) {
      await openCheckout(oldReservation, wish);
    } else toast.error(t("hook.useRebookAtSelectedStore.error.generic2"));
    setIsUnanswered(outcome.kind === "unknown");
    setIsLoading(false);
    return false;
  }

  return { rebook, isLoading, isUnanswered };
}

function useIsLeft() {
  const isLeft = useRef(false);
  useEffect(() => {
    isLeft.current = false;
    return () => {
      isLeft.current = true;
    };
  }, []);
  return isLeft;
}

/** For a new booking that has to be paid: the checkout, with credits on. */
function useCheckoutInstead() {
  const { t } = useTranslation();
  const toast = useToast();
  const navigation = useMainNavigation();
  const isLeft = useIsLeft();
  return async (reservation: Reservation, { newStoreId, reason }: Wish) => {
    const dateOf = (field: "checkInDate" | "checkOutDate") =>
      getReservationDate(reservation, field).toFormat(DATE_TIME_FORMAT);
    const isReplaced = reservation.status === "CONFIRMED";
    if (isReplaced) {
      try {
        await replaceByCheckout(reservation, newStoreId, reason ?? RefundReason.Other);
      } catch {
        // Without it two bookings would be paid in the end.
        toast.error(t("cmp.failedOverlay.noConnection"));
        return;
      }
    }
    if (isLeft.current) return;
    setBasket({ useTarvikCredits: true });
    navigation.navigate(AppRoute.Checkout, {
      locationId: newStoreId,
      bags: reservation.bags,
      ...getProductRouteParams(getBookedProducts(reservation)),
      from: dateOf("checkInDate"),
      to: dateOf("checkOutDate"),
      ...(isReplaced && { replaces: reservation.id }),
    });
  };
}
