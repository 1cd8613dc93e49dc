import { useId, useState } from "react";
import { View } from "react-native";
import TicketPercent from "lucide-react-native/icons/ticket-percent";

import { CouponStatus } from "@/api/enums";
import {
  getTranslatedProductAmount,
  type PriceQuote,
  useBasket,
  useCheckout,
  usePriceQuote,
  usePromoCodeStatus,
  useStorageSpot,
  useUser,
} from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { CouponEvents } from "@tarvik/analytics/events";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { Trans } from "@tarvik/i18n/Trans";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { FormInput } from "@tarvik/rn-components/FormInput";
import { ListItemButton, ListItemIcon } from "@tarvik/rn-components/ListItem";
import { PriceQuoteItem, PriceQuoteTotal } from "@tarvik/rn-components/PriceQuoteItem";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Separator } from "@tarvik/rn-components/Separator";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Switch } from "@tarvik/rn-components/Switch";
import { Text } from "@tarvik/rn-components/Text";
import { Label1, Paragraph1, Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

export function PriceSection() {
  const { t } = useTranslation();
  const { checkout } = useCheckout();
  const { priceQuote } = usePriceQuote();
  return (
    <View>
      <PromoCode />
      <Separator />
      {priceQuote && <Credits quote={priceQuote} />}
      <Title5 level={2} style={tw`mb-3 mt-6`}>
        {t("screens.checkout.priceDetails")}
      </Title5>
      {priceQuote ? (
        <View aria-busy={checkout.loading} style={checkout.loading && tw`opacity-40`}>
          <PriceRows quote={priceQuote} />
        </View>
      ) : (
        <PriceSkeleton />
      )}
    </View>
  );
}

function PriceRows({ quote }: { quote: PriceQuote }) {
  const { t } = useTranslation();
  const store = useStorageSpot();
  const { days, nonBillableDays, bags, serviceFee, discount, coupon, creditsUsed } = quote;
  const money = (amount: number) => formatStripeAmount(amount, quote.currency);
  const dayString = t("cmp.costBreakdown.numDays", { count: days });
  const promotion =
    nonBillableDays > 0 && days > 1
      ? quote.pricePerBagPerDay * nonBillableDays + serviceFee.perBag * bags
      : 0;
  const reductions: [label: string, amount: number][] = [
    [t("screens.checkout.priceBreakdown.hotelDiscount", { store: store?.name ?? "" }), promotion],
    [
      coupon?.status === CouponStatus.Valid
        ? coupon.code
        : t("screens.checkout.priceBreakdown.genericDiscount"),
      discount,
    ],
    [t("screens.checkout.priceBreakdown.credits"), creditsUsed],
  ];
  return (
    <View style={tw`gap-3`}>
      {quote.products.map(({ type, price, quantity }) =>
        type && price && quantity ? (
          <PriceQuoteItem
            key={type}
            label={t("screens.checkout.priceBreakdown.productLabel", {
              product: getTranslatedProductAmount(type, quantity),
              pricePerUnit: money(price),
              dayString,
            })}
            value={money(price * quantity * days)}
          />
        ) : null,
      )}
      {serviceFee.total !== 0 && (
        <PriceQuoteItem
          label={t("screens.checkout.priceBreakdown.justFees")}
          value={money(serviceFee.total)}
        />
      )}
      {reductions.map(
        ([label, amount]) =>
          amount !== 0 && (
            <PriceQuoteItem
              key={label}
              label={label}
              value={money(-amount)}
              valueStyle={tw`text-green-700`}
            />
          ),
      )}
      <PriceQuoteTotal
        label={t("screens.checkout.priceBreakdown.total")}
        value={money(quote.totalToPayWithCard)}
      />
    </View>
  );
}

export function PriceSkeleton() {
  return (
    <View aria-busy style={tw`gap-3`}>
      {["w-56", "w-16", "w-24"].map((width) => (
        <View key={width} style={tw`flex-row justify-between`}>
          <Skeleton style={tw`h-5 ${width}`} />
          <Skeleton style={tw`h-5 w-14`} />
        </View>
      ))}
    </View>
  );
}

function Credits({ quote }: { quote: PriceQuote }) {
  const { user } = useUser();
  const { basket, toggleUseCredits } = useBasket();
  const labelId = useId();
  const balance = user.creditsBalances?.find((each) => each?.currency === quote.currency);
  if (!balance?.amountWithConversion) return null;
  const totalCredits = formatStripeAmount(balance.amountWithConversion, quote.currency);
  return (
    <>
      <View style={tw`min-h-[56px] flex-row items-center justify-between`}>
        <Paragraph1 id={labelId} nativeID={labelId} style={tw`mr-4 shrink`}>
          <Trans
            i18nKey="screens.checkout.credits.label"
            values={{ totalCredits }}
            components={{ bold: <Text style={tw`font-semibold`} /> }}
          />
        </Paragraph1>
        <Switch active={basket.useTarvikCredits} labelledBy={labelId} onPress={toggleUseCredits} />
      </View>
      <Separator />
    </>
  );
}

function PromoCode() {
  const { t } = useTranslation();
  const { checkout } = useCheckout();
  const coupon = usePriceQuote().priceQuote?.coupon;
  const { getCouponErrorMessage } = usePromoCodeStatus();
  const setBasket = useBasket((state) => state.setBasket);
  const [isOpen, setIsOpen] = useState(false);
  const [text, setText] = useState("");
  const [isSent, setIsSent] = useState(false);

  const applied = coupon?.status === CouponStatus.Valid ? coupon.code : undefined;
  const fault =
    coupon?.code.toUpperCase() === text ? getCouponErrorMessage(coupon.status) : undefined;
  const isChecking = isSent && checkout.loading;

  if (isSent && !checkout.loading) {
    setIsSent(false);
    if (!fault) setIsOpen(false);
  }

  function send() {
    const couponCode = text.trim();
    Analytics.track(CouponEvents.CouponEntered, { coupon_id: couponCode, source: "manual_input" });
    setBasket({ couponCode });
    setIsSent(true);
  }

  return (
    <>
      <ListItemButton
        onPress={() => {
          setText(coupon?.code.toUpperCase() ?? "");
          setIsOpen(true);
        }}
      >
        <ListItemIcon>
          <TicketPercent />
        </ListItemIcon>
        <Label1 style={tw`shrink`}>
          {applied ? (
            <Trans
              i18nKey="screens.checkout.promoCode.couponApplied"
              values={{ couponCode: applied }}
              components={[<Text key="code" style={tw`font-semibold`} />]}
            />
          ) : (
            t("screens.checkout.promoCode.text")
          )}
        </Label1>
      </ListItemButton>
      <ResponsiveSlideIn
        name="PromoCodeModal"
        visible={isOpen}
        onDismiss={() => setIsOpen(false)}
        title={t("screens.checkout.promoCodeModal.title")}
        content={
          <FormInput
            label={t("cmp.checkout.couponCode.label")}
            value={text}
            onChangeText={(typed) => setText(typed.toUpperCase())}
            message={!isChecking && fault}
            autoCapitalize="characters"
            autoCorrect={false}
            autoFocus
            returnKeyType="done"
            onSubmitEditing={send}
          />
        }
        actions={
          <Button
            testID="apply-button"
            disabled={!text && !applied}
            loading={isChecking}
            onPress={send}
          >
            {t(
              text || !applied
                ? "screens.checkout.promoCodeModal.add"
                : "screens.checkout.promoCodeModal.continue",
            )}
          </Button>
        }
      />
    </>
  );
}
