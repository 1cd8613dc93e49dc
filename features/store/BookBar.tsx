import { View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import {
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

import { useStayParams } from "./stay/useStayParams";

/** The price of the stay and the way on; or why the store can't take it. */
export function BookBar({ store }: { store: ParsedStorageSpot }) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const navigation = useMainNavigation();
  const getStayParams = useStayParams();
  const { error } = usePriceQuote();
  const dates = useBasketDates();
  const { isUnavailable, reasonMessage } = useUnavailabilityStatus({
    priceQuoteError: error,
    dates,
  });
  const { isLocker } = store;

  const go = (route: string) => () =>
    navigation.navigate(route, { ...getStayParams(), locationId: store.id });
  return (
    <View style={[tw`rounded-t-xl bg-white shadow-lg`, { paddingBottom: Math.max(bottom, 16) }]}>
      <View style={tw`w-full max-w-[512px] gap-3 self-center px-5 pt-4`}>
        {isUnavailable && !isLocker ? (
          <>
            <AlertBanner message={reasonMessage} role="alert" type="WARNING" />
            <Button onPress={go(AppRoute.Search)} variant="secondary">
              {t("cmp.moreStores.nearbyLocations")}
            </Button>
          </>
        ) : (
          <View style={tw`flex-row flex-wrap items-center gap-x-4 gap-y-3`}>
            {isLocker ? (
              <Paragraph2 style={tw`flex-1 text-black`}>
                {t("screen.locationDetails.altPriceLocker4", { price: store.formattedLowestPrice })}
              </Paragraph2>
            ) : (
              <StayPrice store={store} />
            )}
            <Button onPress={go(isLocker ? AppRoute.Location_Lockers : AppRoute.Checkout)}>
              {t(
                isLocker
                  ? "screen.locationDetails.seeLockerOptions"
                  : "screen.locationDetails.bookThisStoreV2",
              )}
            </Button>
          </View>
        )}
      </View>
    </View>
  );
}

function StayPrice({ store }: { store: ParsedStorageSpot }) {
  const { t } = useTranslation();
  const { priceQuote, error } = usePriceQuote();
  const { loading } = useCheckout().checkout;
  const bags = useBasketBags();
  if (error) {
    return (
      <Paragraph2 style={tw`flex-1 text-black`}>
        {t("screen.locationDetails.altPriceCopyV5", { price: store.formattedLowestPrice })}
      </Paragraph2>
    );
  }
  return (
    <View aria-busy={loading} aria-live="polite" style={tw`flex-1`}>
      {priceQuote ? (
        <Title4 level={2} style={tw`text-black ${loading ? "opacity-40" : ""}`}>
          {formatStripeAmount(priceQuote.totalToPayWithCard, priceQuote.currency)}
        </Title4>
      ) : (
        <Skeleton style={tw`my-1 h-5 w-20`} />
      )}
      <Caption style={tw`text-neutral-800`}>
        {t("screen.search.searchFilter.bagCount", { count: bags })}
      </Caption>
    </View>
  );
}
