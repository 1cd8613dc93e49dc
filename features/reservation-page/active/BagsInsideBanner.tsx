import Luggage from "lucide-react-native/icons/luggage";
import { useState } from "react";
import { View } from "react-native";

import type { Reservation } from "@/features/booking";
import { areBagsInside } from "@/features/reservation";
import { useEmptiedDoors } from "@/features/reservation-management";
import type { TextKey } from "@tarvik/i18n/textKeys";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Text } from "@tarvik/rn-components/Text";
import { Title4 } from "@tarvik/rn-components/typography";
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
      <View style={tw`w-full max-w-[512px] self-center`}>
        <AlertBanner
          type="WARNING"
          leftIcon={<Luggage />}
          viewStyle={tw`px-5 py-3`}
          message={
            <>
              {title && <Text style={tw`text-sm font-bold text-black`}>{t(title) + "\n"}</Text>}
              {t("screen.confirmation.bagsInside")}
            </>
          }
        />
        {/* Nobody else tells the end of what only this device has seen begin. */}
        {!areBagsInside(reservation) && <HaveBags reservationId={reservation.id} />}
      </View>
    </View>
  );
}

/** Asks once more: afterwards the page doesn't lead to the store any longer. */
function HaveBags({ reservationId }: { reservationId: string }) {
  const { t } = useTranslation();
  const emptyDoors = useEmptiedDoors();
  const [isAsking, setIsAsking] = useState(false);
  const text = t("cmp.lockerOpenDoorButton.qrCodeStep.pickUp");
  return (
    <>
      <Button
        variant="ghost"
        viewStyle={tw`-mt-3 ml-[21px] self-start`}
        textStyle={tw`text-sm`}
        onPress={() => setIsAsking(true)}
      >
        {text}
      </Button>
      <ResponsiveSlideIn
        name="HaveBagsModal"
        visible={isAsking}
        onDismiss={() => setIsAsking(false)}
        headerStyle={tw`shadow-none`}
        content={
          <Title4 style={tw`py-4 text-center text-black`}>
            {t("cmp.lockerActionsModal.overDueContent.description")}
          </Title4>
        }
        actions={
          <View style={tw`w-full gap-2`}>
            <Button onPress={() => emptyDoors(reservationId)}>{text}</Button>
            <Button variant="ghost" onPress={() => setIsAsking(false)}>
              {t("cmp.lockerActionsModal.close")}
            </Button>
          </View>
        }
      />
    </>
  );
}
