import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { tw } from "@tarvik/theme/tw";

import { getOpenBookingText } from "./getOpenBookingText";
import type { UnfinishedBooking } from "./unfinishedBookings";

/**
 * Shown where the checkout, or the list of bookings, may be empty after a reload: somebody who has
 * just paid would otherwise think that it failed.
 */
export function OpenBookingNote({ booking }: { booking: UnfinishedBooking | undefined }) {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  if (!booking) return null;
  const reservationId = booking.reservation?.id;
  return (
    <View style={tw`gap-3 pt-4`}>
      <AlertBanner message={getOpenBookingText(booking)} role="alert" type="WARNING" />
      {reservationId && (
        <Button
          onPress={() =>
            navigation.replace({
              pathname: AppRoute.Confirmation_BookingConfirmed,
              params: { reservationId, from: "booking" },
            })
          }
        >
          {t("screens.bookingConfirmed.goToBooking")}
        </Button>
      )}
    </View>
  );
}
