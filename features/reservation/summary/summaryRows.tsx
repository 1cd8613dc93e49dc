import ArrowRight from "lucide-react-native/icons/arrow-right";
import CalendarDays from "lucide-react-native/icons/calendar-days";
import CreditCard from "lucide-react-native/icons/credit-card";
import DoorClosed from "lucide-react-native/icons/door-closed";
import Luggage from "lucide-react-native/icons/luggage";
import MapPin from "lucide-react-native/icons/map-pin";
import Signpost from "lucide-react-native/icons/signpost";
import { View } from "react-native";

import {
  getTranslatedProductAmount,
  type Reservation,
  useCICODates,
  useLocalTimeText,
} from "@/features/booking";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Caption, Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { checkInToString, checkOutToString, getTime } from "@tarvik/utils/dateTexts";
import { isSameDay } from "@tarvik/utils/dateTime";
import { useNow } from "@tarvik/utils/useNow";

import { getPendingDirectPaymentAmount, nonCancelledLockers } from "../reservationHelpers";
import { ReservationSummaryListItem } from "./ReservationSummaryList";

interface Props {
  reservation: Reservation;
  hasSeparator?: boolean;
}

/** Says how much is to be paid at the store. It replaces the store's name until that is paid. */
export function DirectPaymentsInstructions({ reservation, hasSeparator }: Props) {
  const { t } = useTranslation();
  const amount = getPendingDirectPaymentAmount(reservation);
  if (!amount || !reservation.currency) return null;
  return (
    <ReservationSummaryListItem hasSeparator={hasSeparator} icon={<CreditCard />}>
      <Paragraph2>
        {t(
          "cmp.reservationSummary.reservationSummaryList.directPaymentsInstructions.payAtReception",
          { amount: formatStripeAmount(amount, reservation.currency) },
        )}
      </Paragraph2>
    </ReservationSummaryListItem>
  );
}

export function Lockers({ reservation, hasSeparator }: Props) {
  const counts = new Map<string, number>();
  for (const { type } of nonCancelledLockers(reservation)) {
    if (type) counts.set(type, (counts.get(type) ?? 0) + 1);
  }
  return (
    <ReservationSummaryListItem hasSeparator={hasSeparator} icon={<DoorClosed />}>
      {[...counts].map(([type, count]) => (
        <Paragraph2 key={type}>{getTranslatedProductAmount(type, count)}</Paragraph2>
      ))}
    </ReservationSummaryListItem>
  );
}

export function Bags({ reservation, hasSeparator }: Props) {
  return (
    <ReservationSummaryListItem hasSeparator={hasSeparator} icon={<Luggage />}>
      {reservation.products?.map((product, index) =>
        product?.type && product.quantity ? (
          <Paragraph2 key={index}>
            {getTranslatedProductAmount(product.type, product.quantity)}
          </Paragraph2>
        ) : null,
      )}
    </ReservationSummaryListItem>
  );
}

export function StoreLocation({ reservation, hasSeparator }: Props) {
  const { name, address, city } = reservation.store ?? {};
  return (
    <ReservationSummaryListItem hasSeparator={hasSeparator} icon={<MapPin />} title={name}>
      <Paragraph2>{[address?.street, city?.name].filter(Boolean).join(", ").trim()}</Paragraph2>
    </ReservationSummaryListItem>
  );
}

export function StoreDirections({ reservation, hasSeparator }: Props) {
  const { t } = useTranslation();
  const directions = reservation.store?.directions;
  if (!directions) return null;
  return (
    <ReservationSummaryListItem
      hasSeparator={hasSeparator}
      icon={<Signpost />}
      title={t("cmp.reservationSummary.reservationSummaryList.storeDirections.title")}
    >
      <Paragraph2>{directions}</Paragraph2>
    </ReservationSummaryListItem>
  );
}

/** Shows when the bags come and go, such as "Today, 10:00 AM → 5:00 PM". */
export function ReservationDates({ reservation, hasSeparator }: Props) {
  useNow();
  const { checkInDate, checkOutDate } = useCICODates(reservation);
  const localTime = useLocalTimeText(checkInDate, reservation.store?.city?.name);
  return (
    <ReservationSummaryListItem hasSeparator={hasSeparator} icon={<CalendarDays />}>
      <View style={tw`flex-row flex-wrap items-center gap-x-1.5`}>
        <Paragraph2>{checkInToString(checkInDate)}</Paragraph2>
        <ArrowRight {...tw`h-3.5 w-3.5 text-black`} />
        <Paragraph2>
          {isSameDay(checkInDate, checkOutDate)
            ? getTime(checkOutDate)
            : checkOutToString(checkInDate, checkOutDate)}
        </Paragraph2>
      </View>
      {localTime && <Caption style={tw`text-neutral-800`}>{localTime}</Caption>}
    </ReservationSummaryListItem>
  );
}
