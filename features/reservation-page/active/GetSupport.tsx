import Banknote from "lucide-react-native/icons/banknote";
import CircleX from "lucide-react-native/icons/circle-x";
import Headset from "lucide-react-native/icons/headset";
import { Fragment } from "react";
import { View } from "react-native";

import { isLocker, type Reservation, useAcceptsDirectPayments } from "@/features/booking";
import { InteractionItem } from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { hasSupport } from "@tarvik/intercom/support";
import { Separator } from "@tarvik/rn-components/Separator";
import { Title5 } from "@tarvik/rn-components/typography";
import { notFalsy } from "@tarvik/utils/notFalsy";

interface Props {
  reservation: Reservation;
  isCancellable: boolean;
  onPressGetHelp: () => void;
  onPressReportCashAsked: () => void;
  onPressCancelBooking: () => void;
}

export function GetSupport({
  reservation,
  isCancellable,
  onPressGetHelp,
  onPressReportCashAsked,
  onPressCancelBooking,
}: Props) {
  const { t } = useTranslation();
  const mayPayThere = useAcceptsDirectPayments(reservation.store);
  // Only customers who have been at the store can have been asked for cash there.
  const canReportCash =
    Boolean(reservation.checkedInAt) && !mayPayThere && !isLocker(reservation.checkInMethod);
  const rows = [
    hasSupport() && (
      <InteractionItem
        icon={<Headset />}
        content={t("screen.bookingDetails.components.getSupport.reachOut")}
        onPress={onPressGetHelp}
      />
    ),
    canReportCash && (
      <InteractionItem
        icon={<Banknote />}
        content={t("screen.bookingDetails.components.getSupport.askedForCash")}
        onPress={onPressReportCashAsked}
      />
    ),
    isCancellable && (
      <InteractionItem
        icon={<CircleX />}
        content={t("screen.bookingDetails.components.getSupport.cancelBooking")}
        onPress={onPressCancelBooking}
      />
    ),
  ].filter(notFalsy);
  return (
    <View>
      {hasSupport() && (
        <Title5 level={2}>{t("screens.bookingDetails.components.getSupport.title")}</Title5>
      )}
      {rows.map((row, index) => (
        <Fragment key={row.props.content}>
          {index > 0 && <Separator />}
          {row}
        </Fragment>
      ))}
    </View>
  );
}
