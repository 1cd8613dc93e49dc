import { ScrollView, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";

import { ReservationDetails } from "@/features/reservation";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { tw } from "@tarvik/theme/tw";

import { ConfirmedOnly } from "../ConfirmedOnly";
import { EmailNote } from "../email/EmailNote";
import { ReservationSummaryHeader } from "./ReservationSummaryHeader";

/** Follows a booking that has just been made. */
export function BookingConfirmedScreen() {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const { params } = useRouteParams<{ isEarlier?: string }>();
  const showBooking = () => {
    Analytics.track(InteractionEvents.PressedGoToBooking, { from: "booking-confirmed" });
    navigation.replace({ pathname: AppRoute.Confirmation, params });
  };
  return (
    <SafeAreaView style={tw`w-full flex-1 bg-white`}>
      {params.isEarlier ? (
        <AlertBanner
          type="WARNING"
          message={t("screens.bookingConfirmed.earlierBooking")}
          viewStyle={tw`mx-5 mt-4 max-w-[472px] p-4 sm:self-center`}
        />
      ) : null}
      <ConfirmedOnly>
        {(reservation) => (
          <>
            <ScrollView style={tw`flex-1`}>
              <View style={tw`w-full max-w-[512px] gap-6 self-center px-5 py-8`}>
                <ReservationSummaryHeader />
                <ReservationDetails reservation={reservation} />
              </View>
            </ScrollView>
            <View style={tw`w-full max-w-[512px] gap-4 self-center px-5 pb-5 pt-3`}>
              <EmailNote reservation={reservation} at="screens.bookingConfirmed" />
              <Button onPress={showBooking}>{t("screens.bookingConfirmed.goToBooking")}</Button>
            </View>
          </>
        )}
      </ConfirmedOnly>
    </SafeAreaView>
  );
}
