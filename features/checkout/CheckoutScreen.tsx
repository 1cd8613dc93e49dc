import { useIsFetching } from "@tanstack/react-query";
import { type ReactNode, type Ref, useRef, useState } from "react";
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
import { useStoreHours } from "@/features/stay";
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
import { PriceSection, PriceSkeleton } from "./PriceSection";
import { StaySection, StaySkeleton } from "./StaySection";
import { useGuestEmail } from "./useGuestEmail";
import { useIsOverdue } from "./useIsOverdue";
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
              <SettledCheckout />
            </StorageSpotProvider>
          </ReferralsProvider>
        </KeyboardSafeView>
      </SafeAreaView>
    </PaymentProvider>
  );
}

const LOADING_MS = 20_000;

/** The price is asked for as soon as the stay is one that the store can take. */
function SettledCheckout() {
  const store = useStorageSpot();
  const isWithinHours = useStoreHours(store);
  // From then on it stays: taken away, it would leave a booking that is under way.
  const [isStarted, setIsStarted] = useState(false);
  if (!isStarted && isWithinHours) setIsStarted(true);
  if (!isStarted) return <LoadingCheckout />;
  return (
    <CheckoutProvider>
      <Checkout />
    </CheckoutProvider>
  );
}

function LoadingCheckout() {
  const isOverdue = useIsOverdue(true, LOADING_MS);
  return (
    <Frame>
      {isOverdue ? (
        <Retry operation="GetStorageSpot" />
      ) : (
        <>
          <StaySkeleton />
          <PriceSkeleton />
        </>
      )}
    </Frame>
  );
}

function Retry({ operation }: { operation: string }) {
  const invalidate = useInvalidateQueries();
  const isRetrying = useIsFetching({ queryKey: [operation] }) > 0;
  return <LoadFailed isRetrying={isRetrying} onRetry={() => invalidate(operation)} />;
}

function Checkout() {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const { checkout } = useCheckout();
  const { error } = usePriceQuote();
  const { isUnavailable, reasonMessage } = useUnavailabilityStatus({
    priceQuoteError: error,
    dates: useBasketDates(),
  });

  const scroll = useRef<ScrollView>(null);
  const [card, setCard] = useState<CardFormState>();
  const guest = useGuestEmail();
  const choice = usePaymentChoice();
  const onIncomplete = () => scroll.current?.scrollToEnd();
  const payment = usePay({ card, guest, choice, onIncomplete });

  const { isPaying, failure } = payment;

  // While money moves, a price that fails must not take the card away from under it.
  if (isUnavailable && !isPaying) {
    return (
      <Frame
        alert={failure}
        footer={
          <Button
            variant="secondary"
            onPress={() => navigation.reset({ routes: [{ name: AppRoute.Search }] })}
          >
            {t("screens.checkout.unavailability.goBackToSearch")}
          </Button>
        }
      >
        <StaySection />
        <AlertBanner role="alert" type="WARNING" message={reasonMessage} viewStyle={tw`mt-4`} />
      </Frame>
    );
  }
  if (error && !checkout.loading && !isPaying) {
    return (
      <Frame alert={failure}>
        <StaySection />
        <Retry operation="GeneratePriceQuote" />
      </Frame>
    );
  }
  return (
    <Frame ref={scroll} alert={failure} footer={<PayPanel payment={payment} choice={choice} />}>
      <StaySection />
      <PriceSection />
      <PaymentSection guest={guest} choice={choice} onCardChange={setCard} />
      <BookingProgress isVisible={isPaying} onShowBooking={payment.showBooking} />
    </Frame>
  );
}

interface FrameProps {
  ref?: Ref<ScrollView>;
  children: ReactNode;
  /** Why the last press on the pay button didn't book. */
  alert?: string;
  footer?: ReactNode;
}

function Frame({ ref, children, alert, footer }: FrameProps) {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const goBack = useGoBack({
    fallback: () => navigation.reset({ routes: [{ name: AppRoute.Search }] }),
  });
  return (
    <View style={tw`flex-1`}>
      <ScreenHeader
        onGoBack={goBack}
        center={<ScreenHeaderText>{t("screens.checkout.header.yourBooking")}</ScreenHeaderText>}
      />
      <ScrollView ref={ref} keyboardShouldPersistTaps="handled" style={tw`flex-1`}>
        <View style={tw`w-full max-w-[512px] self-center px-5 pb-8`}>{children}</View>
      </ScrollView>
      {(alert || footer) && (
        <View style={tw`bg-white shadow-lg`}>
          <View style={tw`w-full max-w-[512px] gap-3 self-center px-5 py-4`}>
            {alert && <AlertBanner role="alert" type="ALERT" message={alert} />}
            {footer}
          </View>
        </View>
      )}
    </View>
  );
}
