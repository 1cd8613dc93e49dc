import Luggage from "lucide-react-native/icons/luggage";
import { View } from "react-native";

import type { Reservation } from "@/features/booking";
import type { TextKey } from "@tarvik/i18n/textKeys";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Text } from "@tarvik/rn-components/Text";
import { tw } from "@tarvik/theme/tw";

const titles: Partial<Record<string, TextKey>> = {
  CANCELLED: "screen.confirmation.bookingCancelled",
  CANCELLATION_REQUESTED: "screen.confirmation.cancellationProcessing",
  NO_SHOW: "cmp.reservations.reservationCard.noShow",
};

/** Why the page of a booking that isn't confirmed any more still leads to the store. */
export function BagsInsideBanner({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  const { status } = reservation;
  if (status === "CONFIRMED") return null;
  const title = status && titles[status];
  return (
    <View style={tw`w-full bg-yellow-200`}>
      <AlertBanner
        type="WARNING"
        leftIcon={<Luggage />}
        viewStyle={tw`w-full max-w-[512px] self-center px-5 py-3`}
        message={
          <>
            {title && <Text style={tw`text-sm font-bold text-black`}>{t(title) + "\n"}</Text>}
            {t("screen.confirmation.bagsInside")}
          </>
        }
      />
    </View>
  );
}
