import Star from "lucide-react-native/icons/star";
import { Pressable, View } from "react-native";

import { getCheckedInAt, getCheckedOutAt } from "@/features/booking";
import { getReservationTagProps } from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { ReservationCard } from "@tarvik/rn-app/ReservationCard";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Caption, Label2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { getCheckInDate, getCheckOutDate, getTime } from "@tarvik/utils/dateTexts";

import { hasLockerDoors } from "../hasLockerDoors";
import { awaitsReview, type ListedReservation } from "./listedReservations";

interface Props {
  reservation: ListedReservation;
  onPress: () => void;
  /** Opens the booking's page, where the review is written. */
  onPressReview: () => void;
}

export function ReservationRow({ reservation, onPress, onPressReview }: Props) {
  return (
    <View style={tw`gap-2`}>
      {awaitsReview(reservation) && <PendingReview onPress={onPressReview} />}
      <Card reservation={reservation} onPress={onPress} />
    </View>
  );
}

function PendingReview({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  return (
    <AlertBanner
      accessibilityRole="button"
      as={Pressable}
      leftIcon={<Star />}
      message={t("cmp.reservations.reservationCard.leaveUsAReview2")}
      onPress={onPress}
      type="WARNING"
      viewStyle={tw`min-h-11 items-center px-4`}
    />
  );
}

function Card({ reservation, onPress }: Pick<Props, "onPress" | "reservation">) {
  const checkIn = getCheckedInAt(reservation);
  const checkOut = getCheckedOutAt(reservation);
  const labels = useLabels(reservation);
  return (
    <ReservationCard
      store={reservation.store ?? {}}
      tag={{ ...getReservationTagProps(reservation), size: "sm" }}
      onPress={onPress}
    >
      <Fact label={labels.item} lines={[labels.count]} />
      <Fact label={labels.dropOff} lines={[getCheckInDate(checkIn), getTime(checkIn)]} />
      <Fact label={labels.pickUp} lines={[getCheckOutDate(checkIn, checkOut), getTime(checkOut)]} />
    </ReservationCard>
  );
}

function useLabels(reservation: ListedReservation) {
  const { t } = useTranslation();
  const count = reservation.checkedBags ?? reservation.bags ?? 0;
  const item = t("cmp.reservations.reservationCard.item");
  return hasLockerDoors(reservation)
    ? {
        item,
        count: t("cmp.reservations.reservationCard.lockerDoor", { count }),
        dropOff: t("cmp.reservations.reservationCard.dropOff"),
        pickUp: t("cmp.reservations.reservationCard.pickUp"),
      }
    : {
        item,
        count: t("cmp.reservations.reservationCard.bagCount", { count }),
        dropOff: t("cmp.reservations.reservationCard.checkIn_v2"),
        pickUp: t("cmp.reservations.reservationCard.checkOut_v2"),
      };
}

function Fact({ label, lines }: { label: string; lines: string[] }) {
  return (
    // The minimum width lines the facts up from card to card.
    <View style={tw`min-w-[29%] shrink`}>
      <Caption style={tw`mb-0.5 text-neutral-800`}>{label}</Caption>
      {/* If there is no date, the day and the time are the same dash. Show it once. */}
      {[...new Set(lines)].map((line) => (
        <Label2 key={line}>{line}</Label2>
      ))}
    </View>
  );
}
