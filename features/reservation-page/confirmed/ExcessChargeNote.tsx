import { type StyleProp, View, type ViewStyle } from "react-native";

import { type Reservation, useExcessCharge } from "@/features/booking";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { tw } from "@tarvik/theme/tw";

/**
 * Says if the customer was charged more than the checkout had shown. They shouldn't have to learn
 * that from their bank.
 */
export function ExcessChargeNote({
  reservation,
  style,
}: {
  reservation: Reservation;
  style?: StyleProp<ViewStyle>;
}) {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const excess = useExcessCharge(reservation);
  if (!excess) return null;
  const { taken, shown, currency } = excess;
  const toMoney = (amount: number) => formatStripeAmount(amount, currency);
  const amounts = { taken: toMoney(taken), shown: toMoney(shown) };
  return (
    <View style={[tw`gap-3`, style]}>
      <AlertBanner
        role="alert"
        type="WARNING"
        message={t("screens.bookingConfirmed.chargedMore", amounts)}
      />
      <Button
        variant="secondary"
        onPress={() =>
          navigation.navigate(AppRoute.CancelBooking, { reservationId: reservation.id })
        }
      >
        {t("screens.bookingConfirmed.cancelForRefund")}
      </Button>
    </View>
  );
}
