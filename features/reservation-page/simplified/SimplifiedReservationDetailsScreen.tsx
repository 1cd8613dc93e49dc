import { SafeAreaView } from "react-native-safe-area-context";

import { isLocker, type Reservation } from "@/features/booking";
import {
  Bags,
  BookingColumn,
  DirectPaymentsInstructions,
  getPendingDirectPaymentAmount,
  ReservationDates,
  ReservationSummaryList,
  StoreLocation,
} from "@/features/reservation";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { DEFAULT_APPSFLYER_HOST } from "@tarvik/deep-links/domains";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { openLink } from "@tarvik/rn-app/openLink";
import { Button } from "@tarvik/rn-components/Button";
import { tw } from "@tarvik/theme/tw";

import { ConfirmedOnly } from "../ConfirmedOnly";
import { ReservationSummaryHeader } from "../confirmed/ReservationSummaryHeader";
import { ReservationCheckInCode } from "./ReservationCheckInCode";

/**
 * This link must not name the person who made the booking, or its reader would be taken for that
 * person.
 */
const getAppLink = (reservationId: string) =>
  `https://${DEFAULT_APPSFLYER_HOST}/A49J/?deep_link_value=%2Fs%2Fconfirmation%2F${reservationId}`;

/** Shows a booking to people without the app. Links from other services lead here. */
export function SimplifiedReservationDetailsScreen() {
  return (
    <SafeAreaView style={tw`w-full flex-1 bg-white`}>
      <ConfirmedOnly>{(reservation) => <Summary reservation={reservation} />}</ConfirmedOnly>
    </SafeAreaView>
  );
}

function Summary({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  const openApp = () => {
    Analytics.track(InteractionEvents.PressedOpenInApp);
    openLink(getAppLink(reservation.id));
  };
  const navigation = useMainNavigation();
  const { params } = useRouteParams<{ utm_source?: string; friend?: string }>();
  const { utm_source, friend } = params;
  const hasDoors = isLocker(reservation.checkInMethod);
  return (
    <BookingColumn
      actions={
        <>
          {/* Locker doors can only be opened on the booking's own page. */}
          {hasDoors && (
            <Button
              onPress={() =>
                navigation.navigate(AppRoute.Confirmation, {
                  reservationId: reservation.id,
                  utm_source,
                  friend,
                })
              }
            >
              {t("cmp.brandAwarenessModal.cta")}
            </Button>
          )}
          <Button variant={hasDoors ? "ghost" : "primary"} onPress={openApp}>
            {t("screens.simplifiedReservationDetails.viewOnApp")}
          </Button>
        </>
      }
      contentStyle={tw`gap-6 pt-8`}
    >
      <ReservationSummaryHeader subtitle={t("screens.simplifiedReservationDetails.subtitle")} />
      <ReservationSummaryList>
        <ReservationCheckInCode reservation={reservation} hasSeparator={false} />
        {getPendingDirectPaymentAmount(reservation) && reservation.currency ? (
          <DirectPaymentsInstructions reservation={reservation} />
        ) : null}
        <StoreLocation reservation={reservation} />
        <ReservationDates reservation={reservation} />
        <Bags reservation={reservation} />
      </ReservationSummaryList>
    </BookingColumn>
  );
}
