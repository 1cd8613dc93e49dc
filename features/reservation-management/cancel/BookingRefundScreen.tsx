import { View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";

import { BookingColumn } from "@/features/reservation";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { Button } from "@tarvik/rn-components/Button";
import { MoneyIllustration } from "@tarvik/rn-components/illustrations/MoneyIllustration";
import { Paragraph1, Title2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

/** Says that money comes back, after a change has made the booking cheaper. */
export function BookingRefundScreen() {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const { params } = useRouteParams<{ reservationId: string; reservationNonce?: string }>();
  const { reservationId, reservationNonce } = params;

  const showBooking = () => {
    Analytics.track(InteractionEvents.PressedGoToBooking, { from: "booking-refund" });
    navigation.returnTo(AppRoute.Confirmation, { reservationId, reservationNonce });
  };
  return (
    <SafeAreaView style={tw`flex-1 bg-white`}>
      <BookingColumn
        actions={<Button onPress={showBooking}>{t("screens.bookingRefund.goToBooking")}</Button>}
        contentStyle={tw`items-center justify-center`}
      >
        <MoneyIllustration />
        <Title2 level={1} style={tw`mt-6 text-center`}>
          {t("screens.bookingRefund.title")}
        </Title2>
        <View style={tw`mt-3`}>
          {/* Each is balanced by itself. Together, they would get lines of one width. */}
          {t("screens.bookingRefund.description")
            .split("\n")
            .map((sentence) => (
              <Paragraph1 key={sentence} style={tw`text-center text-neutral-800`}>
                {sentence}
              </Paragraph1>
            ))}
        </View>
      </BookingColumn>
    </SafeAreaView>
  );
}
