import { type Dispatch, useRef } from "react";

import { usePriceQuote } from "@/features/booking";
import type { CheckoutError, PaypalApproval } from "@/features/payments";

import type { PayEvent } from "./payFlow";

interface Answers {
  onApprove: (approval: PaypalApproval, shownAmount: number | undefined) => void;
  onError: (error: CheckoutError) => void;
}

/** What PayPal's button reports while its page opens and closes. */
export function usePaypalPage(dispatch: Dispatch<PayEvent>, { onApprove, onError }: Answers) {
  const { priceQuote } = usePriceQuote();
  // The customer agrees to the price at the press. It may change while PayPal's page is open.
  const shownAmount = useRef<number>(undefined);
  const onCancel = () => dispatch({ type: "paypalClosed" });
  return {
    onPress() {
      shownAmount.current = priceQuote?.totalToPayWithCard;
      dispatch({ type: "paypalOpened" });
    },
    onApprove(approval: PaypalApproval) {
      onCancel();
      onApprove(approval, shownAmount.current);
    },
    onError(error: CheckoutError) {
      onCancel();
      onError(error);
    },
    onCancel,
  };
}
