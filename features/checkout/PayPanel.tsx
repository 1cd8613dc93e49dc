import { useCheckout, usePriceQuote } from "@/features/booking";
import { PaymentMethods, StripePaymentRequestButton } from "@/features/payments";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { PriceQuoteTotal } from "@tarvik/rn-components/PriceQuoteItem";
import { tw } from "@tarvik/theme/tw";

import type { Payment } from "./usePay";
import type { PaymentChoice } from "./usePaymentChoice";

/** The one button that pays, with what it takes. */
export function PayPanel({ payment, choice }: { payment: Payment; choice: PaymentChoice }) {
  const { t } = useTranslation();
  const { checkout, isReservationFree } = useCheckout();
  const { priceQuote } = usePriceQuote();
  const isBusy = !checkout.isReady || checkout.loading || !choice.isReady;
  const isWallet = !isReservationFree && choice.selected?.id === PaymentMethods.GooglePay;
  const amount =
    priceQuote && formatStripeAmount(priceQuote.totalToPayWithCard, priceQuote.currency);

  return isWallet ? (
    <>
      <PriceQuoteTotal
        label={t("screens.checkout.priceBreakdown.total")}
        value={isBusy ? "…" : amount}
        rowStyle={tw`mt-0`}
      />
      <StripePaymentRequestButton
        disabled={isBusy}
        onPress={payment.payWithWallet}
        onError={payment.failWithWallet}
      />
    </>
  ) : (
    <Button loading={isBusy} onPress={payment.pay} testID="pay-button">
      {isReservationFree || !amount
        ? t("cmp.paymentOverlay.confirmBooking")
        : t("screens.checkout.payment.pay", { amount })}
    </Button>
  );
}
