import { Pressable, View } from "react-native";

import { getCheckedInAt, getCheckedOutAt } from "@/features/booking";
import { getCheckInDate, getCheckOutDate, getTime } from "@tarvik/utils/dateTexts";
import type { TextKey } from "@tarvik/i18n/textKeys";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Separator } from "@tarvik/rn-components/Separator";
import { Tag, type TagColor } from "@tarvik/rn-components/Tag";
import { Caption, Label2, Title6 } from "@tarvik/rn-components/typography";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { tw } from "@tarvik/theme/tw";

import type { ListedReservation } from "./listedReservations";

function getTag({ status, checkedInAt, checkedOutAt }: ListedReservation): [TextKey, TagColor] {
  if (status === "NO_SHOW") return ["cmp.reservations.reservationCard.noShow", "grey"];
  if (status !== "CONFIRMED") return ["cmp.reservations.reservationCard.cancelled", "grey"];
  if (checkedOutAt) return ["cmp.reservations.reservationCard.completed", "grey"];
  if (checkedInAt) return ["cmp.helpers.reservations.checkedIn2", "primary"];
  return ["cmp.helpers.reservations.confirmed", "green"];
}

interface Props {
  reservation: ListedReservation;
  onPress: () => void;
}

export function ReservationRow({ reservation, onPress }: Props) {
  const { t } = useTranslation();
  const name = useStoreNickname({ store: reservation.store });
  const [tag, color] = getTag(reservation);
  const count = reservation.checkedBags ?? reservation.bags ?? 0;
  const checkIn = getCheckedInAt(reservation);
  const checkOut = getCheckedOutAt(reservation);
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) =>
        tw`rounded-xl bg-white p-4 shadow-md ${pressed ? "bg-neutral-100" : ""}`
      }
    >
      <View style={tw`flex-row items-center justify-between gap-3`}>
        <Title6 numberOfLines={1} style={tw`shrink`}>
          {name}
        </Title6>
        <Tag color={color} size="sm" text={t(tag)} />
      </View>
      <Separator style={tw`my-3`} />
      <View style={tw`flex-row justify-between gap-3`}>
        <Fact
          label={t("cmp.reservations.reservationCard.item")}
          lines={[t("cmp.reservations.reservationCard.bagCount", { count })]}
        />
        <Fact
          label={t("cmp.reservations.reservationCard.checkIn_v2")}
          lines={[getCheckInDate(checkIn), getTime(checkIn)]}
        />
        <Fact
          label={t("cmp.reservations.reservationCard.checkOut_v2")}
          lines={[getCheckOutDate(checkIn, checkOut), getTime(checkOut)]}
        />
      </View>
    </Pressable>
  );
}

function Fact({ label, lines }: { label: string; lines: string[] }) {
  return (
    <View style={tw`shrink`}>
      <Caption style={tw`mb-0.5 text-neutral-800`}>{label}</Caption>
      {lines.map((line) => (
        <Label2 key={line}>{line}</Label2>
      ))}
    </View>
  );
}
