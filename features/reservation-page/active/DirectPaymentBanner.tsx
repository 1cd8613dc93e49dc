import TriangleAlert from "lucide-react-native/icons/triangle-alert";
import { View } from "react-native";

import type { Reservation } from "@/features/booking";
import { getPendingDirectPaymentAmount } from "@/features/reservation";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Text } from "@tarvik/rn-components/Text";
import { tw } from "@tarvik/theme/tw";

/** Says how much is to be paid at the store, so that it is no surprise at the counter. */
export function DirectPaymentBanner({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  const { currency } = reservation;
  const amount = getPendingDirectPaymentAmount(reservation);
  if (!amount || !currency) return null;
  return (
    <View style={tw`w-full bg-yellow-200`}>
      <AlertBanner
        type="WARNING"
        leftIcon={<TriangleAlert />}
        viewStyle={tw`w-full max-w-[512px] self-center px-5 py-3`}
        message={
          <>
            <Text style={tw`text-sm font-bold text-black`}>
              {t("screens.bookingDetails.components.directPaymentPendingBanner.title", {
                amount: formatStripeAmount(amount, currency),
              })}
            </Text>
            {"\n"}
            {t("screens.bookingDetails.components.directPaymentPendingBanner.description")}
          </>
        }
      />
    </View>
  );
}
