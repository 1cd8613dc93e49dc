import type { ReactNode } from "react";
import { View } from "react-native";

import { RefundPolicy } from "@/api/enums";
import {
  getPaidWith,
  PaidWith,
  type RefundAnswer,
  refundOf,
  type Reservation,
} from "@/features/booking";
import { BookingColumn, CostBreakdown } from "@/features/reservation";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { CancellationIllustration } from "@tarvik/rn-components/illustrations/CancellationIllustration";
import { ClockIllustration } from "@tarvik/rn-components/illustrations/ClockIllustration";
import { MoneyIllustration } from "@tarvik/rn-components/illustrations/MoneyIllustration";
import { PriceQuoteTotal } from "@tarvik/rn-components/PriceQuoteItem";
import { Paragraph1, Title2, Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { notEmpty } from "@tarvik/utils/notEmpty";
import Info from "lucide-react-native/icons/info";

interface Props {
  /** What the back end has refunded. Absent if it couldn't be asked. */
  data: RefundAnswer | undefined;
  reservation: Reservation;
  goBack: () => void;
}

/** Tells the customer how the cancellation ended, and what is refunded. */
export function CancelBreakdown({ data, reservation, goBack }: Props) {
  const { t } = useTranslation();
  const isUnderReview =
    reservation.status === "CANCELLATION_REQUESTED" ||
    data?.refundPolicy === RefundPolicy.ManualRefund;
  return (
    <BookingColumn
      actions={<Button onPress={goBack}>{t("cmp.cancelBreakdown.primaryButton")}</Button>}
      contentStyle={[tw`pt-10`, isUnderReview && tw`justify-center`]}
    >
      {isUnderReview ? (
        <Result
          illustration={<ClockIllustration />}
          title={t("cmp.cancelBreakdown.title.manual2")}
          text={t("cmp.cancelBreakdown.subtitle.manual")}
        />
      ) : (
        <CancelBreakdownAutomaticRefund data={data} reservation={reservation} />
      )}
    </BookingColumn>
  );
}

function Result(props: { illustration: ReactNode; title: string; text?: string }) {
  return (
    <View accessibilityLiveRegion="polite" style={tw`items-center`}>
      {props.illustration}
      <Title2 level={1} style={tw`mt-4 text-center`}>
        {props.title}
      </Title2>
      {props.text ? (
        <Paragraph1 style={tw`mt-2 text-center text-neutral-800`}>{props.text}</Paragraph1>
      ) : null}
    </View>
  );
}

function CancelBreakdownAutomaticRefund({ data, reservation }: Omit<Props, "goBack">) {
  const { t } = useTranslation();
  const { currency, amount } = reservation;
  const entries = (data?.breakdown ?? []).filter(notEmpty).filter((entry) => entry.amount);
  const { money, credits } = refundOf({ breakdown: entries });
  const isPaid = getPaidWith(reservation) !== PaidWith.DirectPayment;
  if (money + credits === 0) {
    return (
      <Result
        illustration={<CancellationIllustration width={120} height={120} />}
        title={t("screen.confirmation.bookingCancelled")}
        text={isPaid && !data ? t("bookingConfirmation.refundUnknown") : undefined}
      />
    );
  }
  return (
    <>
      <Result
        illustration={<MoneyIllustration />}
        title={t("cmp.cancelBreakdown.title.automatic3")}
        text={t("cmp.cancelBreakdown.subtitle.automatic2")}
      />
      <Title5 level={2} style={tw`mb-3 mt-8`}>
        {t("cmp.cancelBreakdown.paymentDetails")}
      </Title5>
      {currency && typeof amount === "number" ? (
        <CostBreakdown
          bags={reservation.bags ?? 0}
          currency={currency}
          discount={reservation.discount}
          serviceFee={reservation.serviceFee ?? 0}
          subTotal={reservation.subTotal ?? 0}
          total={amount}
          numberOfDays={reservation.numberOfDays ?? 0}
          pricePerBag={reservation.pricePerBag}
          products={reservation.products}
          isTotalVisible={false}
        />
      ) : null}
      {entries.map((entry) => (
        <PriceQuoteTotal
          key={entry.source}
          label={t(
            entry.source === "CARD"
              ? "cmp.cancelBreakdown.cardRefund"
              : "cmp.cancelBreakdown.creditsRefund",
          )}
          value={formatStripeAmount(entry.amount ?? 0, currency ?? data?.currency ?? "")}
        />
      ))}
      {credits > 0 && (
        <AlertBanner
          leftIcon={<Info />}
          message={t("cmp.refundBreakdown.creditsNoteYear2")}
          viewStyle={tw`mt-5`}
        />
      )}
    </>
  );
}
