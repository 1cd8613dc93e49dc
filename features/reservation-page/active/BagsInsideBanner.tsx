import Luggage from "lucide-react-native/icons/luggage";
import { useState } from "react";
import { View } from "react-native";

import { type Reservation, whereAreBags } from "@/features/booking";
import { useEmptiedDoors, useOpenedDoors } from "@/features/reservation-management";
import type { TextKey } from "@tarvik/i18n/textKeys";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Text } from "@tarvik/rn-components/Text";
import { Title4 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useNow } from "@tarvik/utils/useNow";

const titles: Partial<Record<string, TextKey>> = {
  CANCELLED: "screen.confirmation.bookingCancelled",
  CANCELLATION_REQUESTED: "screen.confirmation.cancellationProcessing",
  NO_SHOW: "cmp.reservations.reservationCard.noShow",
};

const DAY_MS = 86_400_000;

/**
 * Where nobody tells when the bags are back, a confirmed booking stays as it is for ever: so long
 * after its pick-up somebody may still come for them, and from then on it is of the past.
 */
const LATE_MS = 30 * DAY_MS;

interface Props {
  reservation: Reservation;
  /** Where the page doesn't say itself what became of the booking. */
  hasTitle?: boolean;
}

/** Why the page of a booking that is over, by its status or its hours, still leads to the store. */
export function BagsInsideBanner({ reservation, hasTitle }: Props) {
  const { t } = useTranslation();
  const now = useNow();
  const openedDoors = useOpenedDoors(reservation);
  const { status, checkOutDate, checkedOutAt } = reservation;
  const place = whereAreBags(reservation, openedDoors);
  if (place === "out") return null;
  if (status === "CONFIRMED") {
    const sinceEnd = now - Date.parse(checkOutDate ?? "");
    const isLate = sinceEnd > 0 && sinceEnd < LATE_MS;
    if (place === "inside" || !(isLate || checkedOutAt)) return null;
  }
  const title = hasTitle && status ? titles[status] : undefined;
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
              {place === "inside"
                ? t("screen.confirmation.bagsInside")
                : t("screen.confirmation.bagsMayBeInside")}
            </>
          }
        />
        {/* Nobody else tells the end of what only this device has seen begin. */}
        {place === "unknown" && openedDoors.length > 0 && (
          <HaveBags reservationId={reservation.id} />
        )}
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
