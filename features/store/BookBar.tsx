import type { ReactNode } from "react";
import { View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import {
  CheckoutProvider,
  type ParsedStorageSpot,
  useBasketBags,
  useBasketDates,
  useCheckout,
  usePriceQuote,
  useUnavailabilityStatus,
} from "@/features/booking";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Caption, Paragraph2, Title4 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { useStayParams } from "@/features/stay";
import { useBackToSearch } from "./useBackToSearch";

/** The price and the way on; or why the store can't take the stay. */
export function BookBar({ store }: { store: ParsedStorageSpot }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[tw`rounded-t-xl bg-white shadow-lg`, { paddingBottom: Math.max(bottom, 16) }]}>
      <View style={tw`w-full max-w-[512px] gap-3 self-center px-5 pt-4`}>
        {store.isLocker ? (
          <BookLocker store={store} />
        ) : (
          <CheckoutProvider>
            <BookStay store={store} />
          </CheckoutProvider>
        )}
      </View>
    </View>
  );
}

function BookLocker({ store: { formattedLowestPrice: price } }: { store: ParsedStorageSpot }) {
  const { t } = useTranslation();
  return (
    <PriceAndButton label={t("screen.locationDetails.seeLockerOptions")} to="Location_Lockers">
      <Paragraph2 style={tw`text-black`}>
        {t("screen.locationDetails.altPriceLocker4", { price })}
      </Paragraph2>
    </PriceAndButton>
  );
}

function BookStay({ store }: { store: ParsedStorageSpot }) {
  const { t } = useTranslation();
  const goBack = useBackToSearch();
  const { error } = usePriceQuote();
  const { isUnavailable, reasonMessage } = useUnavailabilityStatus({
    priceQuoteError: error,
    dates: useBasketDates(),
  });
  if (isUnavailable) {
    return (
      <>
        <AlertBanner message={reasonMessage} role="alert" type="WARNING" />
        <Button onPress={goBack} variant="secondary">
          {t("cmp.moreStores.nearbyLocations")}
        </Button>
      </>
    );
  }
  return (
    <PriceAndButton label={t("screen.locationDetails.bookThisStoreV2")} to="Checkout">
      {error ? (
        <Paragraph2 style={tw`text-black`}>
          {t("screen.locationDetails.altPriceCopyV5", { price: store.formattedLowestPrice })}
        </Paragraph2>
      ) : (
        <StayPrice />
      )}
    </PriceAndButton>
  );
}

interface PriceAndButtonProps {
  children: ReactNode;
  label: string;
  to: "Checkout" | "Location_Lockers";
}

function PriceAndButton({ children, label, to }: PriceAndButtonProps) {
  const navigation = useMainNavigation();
  const getStayParams = useStayParams();
  return (
    <View style={tw`flex-row flex-wrap items-center gap-x-4 gap-y-3`}>
      <View style={tw`min-w-28 shrink grow`}>{children}</View>
      <Button onPress={() => navigation.navigate(AppRoute[to], getStayParams())}>{label}</Button>
    </View>
  );
}

function StayPrice() {
  const { t } = useTranslation();
  const { priceQuote } = usePriceQuote();
  const { loading } = useCheckout().checkout;
  const bags = useBasketBags();
  return (
    <View aria-busy={loading} aria-live="polite">
      {priceQuote ? (
        <Title4 level={2} style={tw`text-black ${loading ? "opacity-40" : ""}`}>
          {formatStripeAmount(priceQuote.totalToPayWithCard, priceQuote.currency)}
        </Title4>
      ) : (
        <Skeleton style={tw`my-1 h-5 w-20`} />
      )}
      <Caption style={tw`text-neutral-800`}>
        {t("screen.search.searchFilter.bagCount", { count: priceQuote?.bags ?? bags })}
      </Caption>
    </View>
  );
}
