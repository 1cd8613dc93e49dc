import { View } from "react-native";

import { type Reservation, useCICODates } from "@/features/booking";
import { ConfirmationScreenCard, useReservationManagement } from "@/features/reservation";
import { StoredBagPictures } from "@/features/reservation-management";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Separator } from "@tarvik/rn-components/Separator";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { getDate } from "@tarvik/utils/dateTexts";

import { hasLockerDoors } from "../hasLockerDoors";

/** The dates, bags and codes of a booking that is over. */
export function CompletedReservationInfo({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  const { isReservationOwner } = useReservationManagement();
  const { checkInDate, checkOutDate } = useCICODates(reservation);
  const { reservationCode, user } = reservation;
  const count = reservation.bags ?? 0;
  const isAtLocker = hasLockerDoors(reservation);
  // A cancelled booking may have only the planned dates. Don't say that the bags were checked in.
  const wasCheckedIn = !isAtLocker && Boolean(reservation.checkedInAt);
  const wasCheckedOut = !isAtLocker && Boolean(reservation.checkedOutAt);

  return (
    <ConfirmationScreenCard title={t("cmp.completedReservationInfo.title2")}>
      <View style={tw`gap-2`}>
        <Fact
          label={
            wasCheckedIn
              ? t("cmp.completedReservationInfo.checkedIn")
              : t("cmp.completedReservationInfo.dropoff")
          }
          value={getDate(checkInDate)}
        />
        <Fact
          label={
            wasCheckedOut
              ? t("cmp.completedReservationInfo.checkedOut")
              : t("cmp.completedReservationInfo.pickup")
          }
          value={getDate(checkOutDate)}
        />
        <Fact
          label={t("cmp.completedReservationInfo.items")}
          value={
            isAtLocker
              ? t("cmp.completedReservationInfo.numLockerDoors", { count })
              : t("cmp.completedReservationInfo.numBags", { count })
          }
        />
        <StoredBagPictures reservation={reservation} />
        <Separator style={tw`my-1`} />
        <Fact label={t("cmp.completedReservationInfo.bookingCode")} value={reservationCode} />
        {user?.email && isReservationOwner !== false ? (
          // Until the app knows who is looking, it reserves the room for the email, but doesn't
          // show it.
          <Fact
            label={t("cmp.completedReservationInfo.email")}
            value={isReservationOwner ? user.email : ""}
          />
        ) : null}
      </View>
    </ConfirmationScreenCard>
  );
}

function Fact({ label, value }: { label: string; value?: string | null }) {
  return (
    <View style={tw`flex-row flex-wrap justify-between gap-x-4`}>
      <Paragraph2 style={tw`text-neutral-800`}>{label}</Paragraph2>
      <Paragraph2 selectable style={tw`max-w-full grow text-right`}>
        {value}
      </Paragraph2>
    </View>
  );
}
