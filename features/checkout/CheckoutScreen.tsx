import { useRef, useState } from "react";
import { ScrollView, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";

import { ReservationSource } from "@/api/enums";
import {
  BasketManager,
  CheckoutProvider,
  ReferralsProvider,
  StorageSpotProvider,
  useBasketDates,
  useCheckout,
  usePriceQuote,
  useStorageSpot,
  useUnavailabilityStatus,
} from "@/features/booking";
import { type CardFormState, PaymentProvider } from "@/features/payments";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useInvalidateQueries } from "@tarvik/query-cache/useInvalidateQueries";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { KeyboardSafeView } from "@tarvik/rn-components/KeyboardSafeView";
import { ScreenHeader, ScreenHeaderText } from "@tarvik/rn-components/ScreenHeader";
import { tw } from "@tarvik/theme/tw";

import { BookingProgress } from "./BookingProgress";
import { PayPanel } from "./PayPanel";
import { PaymentSection } from "./PaymentSection";
import { PriceSection } from "./PriceSection";
import { StaySection } from "./StaySection";
import { useGuestEmail } from "./useGuestEmail";
import { useIsOverdue } from "./useIsOverdue";
import { useOpenDates } from "./useOpenDates";
import { usePay } from "./usePay";
import { usePaymentChoice } from "./usePaymentChoice";

interface CheckoutParams {
  locationId: string;
  ref?: string;
  reservationSource?: ReservationSource;
}

export function CheckoutScreen() {
  const { params } = useRouteParams();
  const { locationId, ref, reservationSource } = params as unknown as CheckoutParams;
  return (
    <PaymentProvider>
      <SafeAreaView style={tw`flex-1 bg-white`}>
        <KeyboardSafeView>
          <ReferralsProvider urlParams={params}>
            <BasketManager />
            <StorageSpotProvider
              storeId={locationId}
              referralCode={ref}
              reservationSource={reservationSource}
            >
              <CheckoutProvider>
                <Checkout />
              </CheckoutProvider>
            </StorageSpotProvider>
          </ReferralsProvider>
        </KeyboardSafeView>
      </SafeAreaView>
    </PaymentProvider>
  );
}

const LOADING_MS = 20_000;

function Checkout() {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const backToSearch = () => navigation.reset({ routes: [{ name: AppRoute.Search }] });
  const goBack = useGoBack({ fallback: backToSearch });
  const invalidate = useInvalidateQueries();
  const store = useStorageSpot();
  const { checkout } = useCheckout();
  const { error } = usePriceQuote();
  const { isUnavailable, reasonMessage } = useUnavailabilityStatus({
    priceQuoteError: error,
    dates: useBasketDates(),
  });
  useOpenDates();

  const scroll = useRef<ScrollView>(null);
  const [card, setCard] = useState<CardFormState>();
  const guest = useGuestEmail();
  const choice = usePaymentChoice();
  const payment = usePay({
    card,
    guest,
    choice,
    onIncomplete: () => scroll.current?.scrollToEnd(),
  });

  const isOverdue = useIsOverdue(!store, LOADING_MS);
  const hasFailed = isOverdue || (Boolean(error) && !isUnavailable && !checkout.loading);

  return (
    <View style={tw`flex-1`}>
      <ScreenHeader
        onGoBack={goBack}
        center={<ScreenHeaderText>{t("screens.checkout.header.yourBooking")}</ScreenHeaderText>}
      />
      <ScrollView ref={scroll} keyboardShouldPersistTaps="handled" style={tw`flex-1`}>
        <View style={tw`w-full max-w-[512px] self-center px-5 pb-8`}>
          <StaySection />
          {isUnavailable && (
            <AlertBanner role="alert" type="WARNING" message={reasonMessage} viewStyle={tw`mt-4`} />
          )}
          {hasFailed ? (
            <LoadFailed
              isRetrying={checkout.loading && Boolean(store)}
              onRetry={() => invalidate("GetStorageSpot", "GeneratePriceQuote")}
            />
          ) : isUnavailable ? null : (
            <>
              <PriceSection />
              <PaymentSection guest={guest} choice={choice} onCardChange={setCard} />
            </>
          )}
        </View>
      </ScrollView>
      {isUnavailable ? (
        <View style={tw`w-full max-w-[512px] self-center p-5`}>
          <Button variant="secondary" onPress={backToSearch}>
            {t("screens.checkout.unavailability.goBackToSearch")}
          </Button>
        </View>
      ) : hasFailed ? null : (
        <PayPanel payment={payment} choice={choice} />
      )}
      <BookingProgress isVisible={payment.isPaying} onShowBooking={payment.showBooking} />
    </View>
  );
}
