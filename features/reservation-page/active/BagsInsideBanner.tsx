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
import { DAY_MS } from "@tarvik/utils/dateTime";
import { useNow } from "@tarvik/utils/useNow";

import { LATE_MS, useBagsAnswer } from "./useBagsAnswer";

const titles: Partial<Record<string, TextKey>> = {
  CANCELLED: "screen.confirmation.bookingCancelled",
  CANCELLATION_REQUESTED: "screen.confirmation.cancellationProcessing",
  NO_SHOW: "cmp.reservations.reservationCard.noShow",
};

interface Props {
  reservation: Reservation;
  /** Set this if nothing else on the page says what became of the booking. */
  hasTitle?: boolean;
}

/** Explains why the page of a booking that has ended still shows the way to the store. */
export function BagsInsideBanner({ reservation, hasTitle }: Props) {
  const { t } = useTranslation();
  const now = useNow();
  const openedDoors = useOpenedDoors(reservation);
  const { areWithCustomer, sayWithCustomer } = useBagsAnswer(reservation);
  const { status, checkOutDate, checkedOutAt } = reservation;
  const place = whereAreBags(reservation, openedDoors);
  if (place === "out") return null;
  const sinceEnd = now - Date.parse(checkOutDate ?? "");
  // Neither the store nor this device has seen bags go in or stay there. Most customers have them.
  const isGuess = place === "unknown" && openedDoors.length === 0;
  const isAnswered = isGuess && (areWithCustomer !== false || sinceEnd > LATE_MS);
  const title = hasTitle && status ? titles[status] : undefined;
  if (isAnswered && !title) return null;
  if (status === "CONFIRMED") {
    // Some stores never report that the bags are back. On the day itself, customers who have just
    // picked them up would be alarmed, and for late ones the page says all they need.
    const isLate = sinceEnd > (isGuess ? DAY_MS : 0) && sinceEnd < LATE_MS;
    if (place === "inside" || !(isLate || checkedOutAt)) return null;
  }
  return (
    <View style={tw`w-full bg-yellow-200`}>
      <View style={tw`w-full max-w-[512px] self-center`}>
        <AlertBanner
          type="WARNING"
          leftIcon={<Luggage />}
          viewStyle={tw`px-5 py-3`}
          message={
            <>
              {title && <Text style={tw`text-sm font-bold text-black`}>{t(title)}</Text>}
              {title && !isAnswered && "\n"}
              {!isAnswered &&
                (place === "inside"
                  ? t("screen.confirmation.bagsInside")
                  : t("screen.confirmation.bagsMayBeInside"))}
            </>
          }
        />
        {/* Nobody will ever report that these bags are out, so only the customer can say it. */}
        {isGuess && !isAnswered && (
          <AnswerButton text={t("screen.confirmation.bagsWithMe")} onPress={sayWithCustomer} />
        )}
        {place === "unknown" && !isGuess && (
          <HaveBags reservationId={reservation.id} onConfirm={sayWithCustomer} />
        )}
      </View>
    </View>
  );
}

function AnswerButton({ text, onPress }: { text: string; onPress: () => void }) {
  return (
    <Button
      variant="ghost"
      viewStyle={tw`-mt-3 ml-[21px] self-start`}
      textStyle={tw`text-sm`}
      onPress={onPress}
    >
      {text}
    </Button>
  );
}

interface HaveBagsProps {
  reservationId: string;
  onConfirm: () => void;
}

/** Asks once more, because the page won't show the way to the locker afterwards. */
function HaveBags({ reservationId, onConfirm }: HaveBagsProps) {
  const { t } = useTranslation();
  const emptyDoors = useEmptiedDoors();
  const [isAsking, setIsAsking] = useState(false);
  const text = t("cmp.lockerOpenDoorButton.qrCodeStep.pickUp");
  return (
    <>
      <AnswerButton text={text} onPress={() => setIsAsking(true)} />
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
            <Button
              onPress={() => {
                onConfirm();
                emptyDoors(reservationId);
              }}
            >
              {text}
            </Button>
            <Button variant="ghost" onPress={() => setIsAsking(false)}>
              {t("cmp.lockerActionsModal.close")}
            </Button>
          </View>
        }
      />
    </>
  );
}
