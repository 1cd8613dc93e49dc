import { useState } from "react";
import { Pressable, type PressableProps, View } from "react-native";
import Info from "lucide-react-native/icons/info";

import {
  getPriceLines,
  getTranslatedProductAmount,
  type PriceLine,
  type PriceQuote,
  useStorageSpot,
} from "@/features/booking";
import { useLoyaltyProgram } from "@/features/customer";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { PriceQuoteItem, PriceQuoteTotal } from "@tarvik/rn-components/PriceQuoteItem";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Caption, Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

/** The products and fees come first, then what lowers the price. */
const ORDER: PriceLine["kind"][] = ["product", "fees", "promotion", "discount", "credits"];

/** The price's lines, then the total. */
export function PriceBreakdown({ quote }: { quote: PriceQuote }) {
  const { t } = useTranslation();
  const store = useStorageSpot();
  const toMoney = (amount: number) => formatStripeAmount(amount, quote.currency);
  const lines = getPriceLines(quote)
    .filter(({ amount }) => amount !== 0)
    .sort((a, b) => ORDER.indexOf(a.kind) - ORDER.indexOf(b.kind));
  return (
    <View style={tw`gap-3`}>
      {lines.map((line, index) =>
        line.kind === "fees" ? (
          <Fees key={line.kind} value={toMoney(line.amount)} />
        ) : (
          <Line key={`${line.kind} ${index}`} line={line} quote={quote} />
        ),
      )}
      <PriceQuoteTotal
        label={t("screens.checkout.priceBreakdown.total")}
        value={toMoney(quote.totalToPayWithCard)}
      />
      {quote.totalBagsPrice === 0 && !store?.isLocker && (
        <Caption style={tw`text-neutral-800`}>
          {t("screen.partnershipBooking.notCharged", {
            count: store?.partnershipInfo?.freeDays || 1,
            total: toMoney(quote.pricePerBagPerDay),
          })}
        </Caption>
      )}
    </View>
  );
}

function Line({ line, quote }: { line: PriceLine; quote: PriceQuote }) {
  const label = useLineLabel(line, quote);
  const lowers = line.amount < 0;
  return (
    <PriceQuoteItem
      label={label}
      value={formatStripeAmount(line.amount, quote.currency)}
      valueStyle={lowers && tw`text-green-700`}
    />
  );
}

function useLineLabel(line: PriceLine, quote: PriceQuote) {
  const { t } = useTranslation();
  const store = useStorageSpot()?.name ?? "";
  const loyalty = useLoyaltyProgram().relevantUserCoupon?.coupon;
  switch (line.kind) {
    case "product":
      return t("screens.checkout.priceBreakdown.productLabel", {
        product: getTranslatedProductAmount(line.type, line.quantity) ?? "",
        pricePerUnit: formatStripeAmount(line.price, quote.currency),
        dayString: t("cmp.costBreakdown.numDays", { count: quote.days }),
      });
    case "promotion":
      return t("screens.checkout.priceBreakdown.hotelDiscount", { store });
    case "discount":
      if (!line.couponCode) return t("screens.checkout.priceBreakdown.genericDiscount");
      return loyalty?.code === line.couponCode
        ? t("screens.checkout.priceBreakdown.loyaltyDiscountLabel", {
            discount: loyalty.value ?? 0,
          })
        : line.couponCode;
    case "credits":
      return t("screens.checkout.priceBreakdown.credits");
    case "fees":
      return t("screens.checkout.priceBreakdown.justFees");
  }
}

const LabelButton = (props: PressableProps) => (
  <Pressable accessibilityRole="button" hitSlop={12} {...props} />
);

/** The fees. A press explains them. */
function Fees({ value }: { value: string }) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  return (
    <>
      <PriceQuoteItem
        as={LabelButton}
        label={t("screens.checkout.priceBreakdown.justFees")}
        onPress={() => setIsOpen(true)}
        value={value}
      >
        <Info {...tw`text-neutral-800`} size={16} style={tw`self-center`} />
      </PriceQuoteItem>
      <ResponsiveSlideIn
        actions={<Button onPress={close}>{t("cmp.feesAndTaxesModal.button")}</Button>}
        content={<Paragraph1>{t("cmp.feesAndTaxesModal.descriptionV1")}</Paragraph1>}
        name="FeesAndTaxesModal"
        onDismiss={close}
        title={t("cmp.feesAndTaxesModal.titleV2")}
        visible={isOpen}
      />
    </>
  );
}
