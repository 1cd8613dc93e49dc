import { type ReactNode, useState } from "react";
import { Pressable, View } from "react-native";
import Info from "lucide-react-native/icons/info";

import {
  getPriceLines,
  getTranslatedProductAmount,
  type PriceLine,
  usePriceQuote,
  useStorageSpot,
} from "@/features/booking";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AfterOpening } from "@tarvik/rn-components/AfterOpening";
import { Separator } from "@tarvik/rn-components/Separator";
import { Paragraph1, Title4 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { FeesModal } from "./FeesModal";
import { PromoCode } from "./PromoCode";

/** The lines of the price, and a button for a promo code. */
export function PaymentBreakdown() {
  const { t } = useTranslation();
  const { priceQuote: quote } = usePriceQuote();
  // Without a price, show no amounts: a zero would look like one.
  const toMoney = (amount: number) => (quote ? formatStripeAmount(amount, quote.currency) : "");
  const lines: PriceLine[] = quote ? getPriceLines(quote) : [{ kind: "fees", amount: 0 }];

  return (
    <View style={tw`gap-4 rounded-xl border border-neutral-300 p-6`}>
      <View style={tw`flex-row items-center justify-between`}>
        <Title4 level={2}>{t("kiosk.steps.summary.paymentBreakdown.title")}</Title4>
        <PromoCode />
      </View>
      {lines.map((line, index) => (
        <Row key={index} line={line} days={quote?.days ?? 0} toMoney={toMoney} />
      ))}
      <Separator />
      <View style={tw`flex-row items-center justify-between`}>
        <Title4 level={3}>{t("kiosk.steps.summary.total")}</Title4>
        <Title4 level={3}>{toMoney(quote?.totalToPayWithCard ?? 0)}</Title4>
      </View>
    </View>
  );
}

interface RowProps {
  line: PriceLine;
  days: number;
  toMoney: (amount: number) => string;
}

function Row({ line, days, toMoney }: RowProps) {
  const { t } = useTranslation();
  const store = useStorageSpot()?.name ?? "";
  const value = (
    <Paragraph1 style={line.amount < 0 && tw`text-green-700`}>{toMoney(line.amount)}</Paragraph1>
  );
  if (line.kind === "fees") return <Fees>{value}</Fees>;

  const at = "kiosk.steps.summary.paymentBreakdown";
  const label = () => {
    switch (line.kind) {
      case "product":
        return t("screens.checkout.priceBreakdown.productLabel", {
          product: getTranslatedProductAmount(line.type, line.quantity) ?? "",
          pricePerUnit: toMoney(line.price),
          dayString: t("cmp.costBreakdown.numDays", { count: days }),
        });
      case "promotion":
        return t(`${at}.hotelDiscount`, { store });
      case "discount":
        return line.couponCode ?? t(`${at}.discount`);
      case "credits":
        return t("screens.checkout.priceBreakdown.credits");
    }
  };
  return (
    <View style={rowStyle}>
      <Paragraph1 style={tw`shrink`}>{label()}</Paragraph1>
      {value}
    </View>
  );
}

function Fees({ children }: { children: ReactNode }) {
  const { t } = useTranslation();
  const [isExplained, setIsExplained] = useState(false);
  return (
    <View style={rowStyle}>
      <Pressable
        accessibilityRole="button"
        hitSlop={12}
        onPress={() => setIsExplained(true)}
        style={tw`flex-row items-center gap-2`}
      >
        <Paragraph1>{t("kiosk.steps.summary.fees")}</Paragraph1>
        <Info size={20} {...tw`text-neutral-800`} />
      </Pressable>
      {children}
      <AfterOpening isOpen={isExplained}>
        <FeesModal visible={isExplained} onDismiss={() => setIsExplained(false)} />
      </AfterOpening>
    </View>
  );
}

const rowStyle = tw`flex-row items-center justify-between gap-4`;
