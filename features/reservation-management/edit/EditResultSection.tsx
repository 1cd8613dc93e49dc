import type { ReactNode } from "react";
import { View } from "react-native";

import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Separator } from "@tarvik/rn-components/Separator";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Paragraph1, Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { AvailablePaymentMethod } from "./AvailablePaymentMethod";
import { EditResult, getEditLines, getEditResult, type ReconciledQuote } from "./editRules";

interface Props {
  quote: ReconciledQuote | undefined;
  isLoading: boolean;
  /** Nothing can pay the difference, so only the price is shown. */
  isUnpayable: boolean;
}

/** What the change costs or refunds, and by which payment method. */
export function EditResultSection({ quote, isLoading, isUnpayable }: Props) {
  const { t } = useTranslation();
  if (isLoading) return <ResultSkeleton />;
  const result = getEditResult(quote);
  if (!quote || !result) return null;

  const money = (amount: number) => formatStripeAmount(amount, quote.currency ?? undefined);
  const lines = isUnpayable ? [] : getEditLines(quote);
  const total = t("screens.bookingDetails.modals.editBooking.components.editResult.total");
  const isPay = result === EditResult.Pay;
  return (
    <View accessibilityLiveRegion="polite" style={tw`gap-3`}>
      {lines.length > 0 && (
        <Title5 level={3}>
          {isPay
            ? t("screens.bookingDetails.modals.editBooking.components.editResult.payWith")
            : t("screens.bookingDetails.modals.editBooking.components.editResult.refundTo")}
        </Title5>
      )}
      {lines.map((line) => (
        <Row key={line.source} left={<AvailablePaymentMethod {...line} />}>
          {isPay && lines.length === 1 ? (
            <Title5 role="none">{`${total} ${money(line.amount)}`}</Title5>
          ) : (
            <Paragraph1 style={tw`text-black`}>{money(line.amount)}</Paragraph1>
          )}
        </Row>
      ))}
      {lines.length > 1 && <Separator />}
      {/* If the customer pays at the counter and now owes less, no money moves: only the total is
          shown. */}
      {lines.length !== 1 && (
        <Row left={<Title5 role="none">{total}</Title5>}>
          <Title5 role="none">
            {money(lines.length > 0 ? Math.abs(quote.total ?? 0) : (quote.total ?? 0))}
          </Title5>
        </Row>
      )}
    </View>
  );
}

function Row({ left, children }: { left: ReactNode; children: ReactNode }) {
  return (
    <View style={tw`min-h-7 flex-row flex-wrap items-center justify-between gap-x-3`}>
      <View style={tw`max-w-full`}>{left}</View>
      <View style={tw`ml-auto`}>{children}</View>
    </View>
  );
}

const ResultSkeleton = () => (
  <View style={tw`gap-3`}>
    <Skeleton style={tw`h-5 w-24`} />
    <Skeleton style={tw`h-5 w-40`} />
    <Skeleton style={tw`h-5 w-32`} />
  </View>
);
