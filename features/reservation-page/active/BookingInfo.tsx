import ArrowRight from "lucide-react-native/icons/arrow-right";
import type { ReactNode } from "react";
import { Pressable, View } from "react-native";

import {
  isLocker,
  isManualCICO,
  isUPSStore,
  type Reservation,
  useCICODates,
  useLocalTimeText,
} from "@/features/booking";
import { BookingQRCode, useCustomQrCode } from "@/features/reservation";
import { BagPictures } from "@/features/reservation-management";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { SmallPressable } from "@tarvik/rn-components/SmallPressable";
import { spellOut } from "@tarvik/rn-components/spellOut";
import { Label1, Paragraph1, Paragraph2, Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { getCheckInAndOutDatesText } from "@tarvik/utils/dateTexts";
import { useNow } from "@tarvik/utils/useNow";

interface Props {
  reservation: Reservation;
  onPressQRCode: () => void;
  /** Absent if the person looking can't change the booking. */
  onPressEdit?: () => void;
}

export function BookingInfo({ reservation, onPressQRCode, onPressEdit }: Props) {
  const { t } = useTranslation();
  const { bags, reservationCode, checkInMethod, store } = reservation;
  const hasCustomCode = Boolean(useCustomQrCode(reservation));
  const isUPS = Boolean(store && isUPSStore(store));
  const isAtLocker = isLocker(checkInMethod);
  const hasSmallCode = hasCustomCode || (isManualCICO(reservation) && !isUPS);
  // If there is no code to scan, the store finds the booking by this one.
  const isCodeWritten = isUPS || !(hasSmallCode || isAtLocker);

  return (
    <View>
      <View style={tw`flex-row flex-wrap items-center justify-between gap-x-4`}>
        <Title5 level={2}>{t("screens.bookingDetails.components.bookingInfo.title")}</Title5>
        {onPressEdit && (
          <SmallPressable accessibilityRole="button" room={10} onPress={onPressEdit}>
            <Label1 style={tw`text-primary`}>
              {t("screens.bookingDetails.components.bookingInfo.edit")}
            </Label1>
          </SmallPressable>
        )}
      </View>
      <View style={tw`flex-row items-start justify-between gap-4 pb-5 pt-4`}>
        <View style={tw`shrink gap-4`}>
          {isCodeWritten && (
            <Fact label={t("screens.bookingDetails.components.bookingInfo.bookingCode")}>
              <Paragraph1 {...spellOut(reservationCode ?? "")} selectable style={tw`font-semibold`}>
                {reservationCode}
              </Paragraph1>
            </Fact>
          )}
          <Fact label={t("screens.bookingDetails.components.bookingInfo.dates")}>
            <Dates reservation={reservation} />
          </Fact>
          <Fact
            label={
              isAtLocker
                ? t("screens.bookingDetails.components.bookingInfo.numberOfLockers")
                : t("screens.bookingDetails.components.bookingInfo.numberOfBags")
            }
          >
            <Paragraph1>{bags}</Paragraph1>
          </Fact>
        </View>
        {hasSmallCode && (
          <Pressable
            testID="qr-code-container"
            accessibilityRole="button"
            accessibilityLabel={t("screen.bookingDetails.components.bottomBar.showQRCode")}
            onPress={onPressQRCode}
            style={tw`h-[74px] w-[74px] shrink-0 rounded-lg bg-neutral-200 p-2`}
          >
            <BookingQRCode reservation={reservation} size={58} />
          </Pressable>
        )}
      </View>
      <BagPictures reservation={reservation} />
    </View>
  );
}

function Fact({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View>
      <Paragraph2 style={tw`text-neutral-800`}>{label}</Paragraph2>
      {children}
    </View>
  );
}

function Dates({ reservation }: { reservation: Reservation }) {
  useNow();
  const { checkInDate, checkOutDate } = useCICODates(reservation);
  const { checkInText, checkOutText } = getCheckInAndOutDatesText(checkInDate, checkOutDate);
  const localTime = useLocalTimeText(checkInDate, reservation.store?.city?.name);
  return (
    <>
      <View style={tw`flex-row flex-wrap items-center gap-x-1.5`}>
        <Paragraph1>{checkInText.trim()}</Paragraph1>
        <ArrowRight {...tw`h-4 w-4 text-black`} />
        <Paragraph1>{checkOutText}</Paragraph1>
      </View>
      {localTime && <Paragraph2 style={tw`text-neutral-800`}>{localTime}</Paragraph2>}
    </>
  );
}
