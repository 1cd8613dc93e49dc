import { onlineManager } from "@tanstack/react-query";
import { type ReactNode, useCallback, useMemo, useState } from "react";

import { useTipReservationMutation } from "@/api/hooks";
import { Analytics } from "@tarvik/analytics/analytics";
import { OrderEvents } from "@tarvik/analytics/events";
import { useAuth } from "@tarvik/auth/useAuth";
import { DEFAULT_CURRENCY, formatShortStripeAmount } from "@tarvik/i18n/currency";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";

import type { ReviewedReservation } from "./ReviewProvider";
import { sentTips, useSentTip } from "./sentTips";
import type { TipResult } from "./tips";

interface TippingContextValue {
  /** The store takes tips, and this customer can give one. */
  isEnabled: boolean;
  currency: string;
  /** The tip that was sent, else the one chosen, in hundredths. Zero if another device sent it. */
  amount: number | undefined;
  formattedAmount: string;
  isSubmitting: boolean;
  hasSubmitted: boolean;
  /** The request got no answer, so the money may have been taken. */
  isUnknown: boolean;
  setAmount: (amount: number | undefined) => void;
  tip: (amount: number) => Promise<TipResult | "offline">;
}

const [TippingContext, useTipping] = createNonNullableContext<TippingContextValue>(
  "Tipping",
  "No TippingProvider found when calling useTipping.",
);
export { useTipping };

interface Props {
  reservation: ReviewedReservation;
  children?: ReactNode;
}

/**
 * The tip for one booking. A sent tip is remembered when the sheet closes, and when the app does.
 */
export function TippingProvider({ reservation, children }: Props) {
  const { id, store } = reservation;
  const currency = reservation.currency || DEFAULT_CURRENCY;
  const { params } = useRouteParams<{ token?: string }>();
  const { authenticated } = useAuth();
  const { mutateAsync: send } = useTipReservationMutation();
  const sent = useSentTip(id);
  const [chosen, setChosen] = useState<number>();
  const token = params.token ? String(params.token) : undefined;
  const storeId = store?.id;

  const setAmount = useCallback(
    (amount: number | undefined) => {
      setChosen(amount);
      Analytics.track(OrderEvents.TipSelected, { amount, storage_spot_id: storeId, currency });
    },
    [storeId, currency],
  );

  const tip = useCallback(
    async (amount: number) => {
      setChosen(amount);
      if (!onlineManager.isOnline()) return "offline";
      const result = await sentTips.tip(id, amount, async () => {
        const reply = await send({ input: { reservationId: id, amount, token } });
        return reply.tipReservation?.status;
      });
      if (result === "accepted")
        Analytics.track(OrderEvents.TippedStore, { amount, storage_spot_id: storeId, currency });
      return result;
    },
    [id, storeId, currency, token, send],
  );

  const amount = sent.amount ?? chosen;
  const isOffered = store?.type !== "Locker" && Boolean(store?.tips);
  const value = useMemo<TippingContextValue>(
    () => ({
      isEnabled: isOffered && (Boolean(token) || authenticated),
      currency,
      amount,
      formattedAmount: amount ? formatShortStripeAmount(amount, currency) : "",
      isSubmitting: sent.status === "sending" || !sent.isKnown,
      hasSubmitted: sent.status === "accepted",
      isUnknown: sent.status === "unknown",
      setAmount,
      tip,
    }),
    [isOffered, token, authenticated, currency, amount, sent.status, sent.isKnown, setAmount, tip],
  );
  return <TippingContext value={value}>{children}</TippingContext>;
}
