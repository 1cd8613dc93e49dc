import { View } from "react-native";

import type { Reservation } from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { ReservationPage } from "./ReservationPage";

/** Follows a booking that has just been made. */
export function BookingConfirmedScreen() {
  return <ReservationPage renderFooter={(reservation) => <Footer reservation={reservation} />} />;
}

function Footer({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const { params } = useRouteParams<{ isEarlier?: string }>();
  const { status, confirmationEmailSentTo, user } = reservation;
  const email = confirmationEmailSentTo ?? user?.email;
  return (
    <View style={tw`w-full max-w-[512px] gap-3 self-center px-5 pb-5 pt-3`}>
      {params.isEarlier ? (
        <AlertBanner type="WARNING" message={t("screens.bookingConfirmed.earlierBooking")} />
      ) : null}
      {status === "CONFIRMED" && email ? (
        <Paragraph2 style={tw`text-center text-neutral-800`}>
          {t("screens.bookingConfirmed.emailSentTo", { email })}
        </Paragraph2>
      ) : null}
      <Button
        onPress={() => {
          Analytics.track(InteractionEvents.PressedGoToBooking, { from: "booking-confirmed" });
          navigation.replace({ pathname: AppRoute.Confirmation, params });
        }}
      >
        {t("screens.bookingConfirmed.goToBooking")}
      </Button>
    </View>
  );
}
