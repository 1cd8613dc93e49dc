import type { ReactNode } from "react";
import { View } from "react-native";

import { isLocker, isManualCICO, isUPSStore, type Reservation } from "@/features/booking";
import {
  Barcode,
  BookingQRCode,
  ReservationSummaryListItem,
  useBrightScreen,
} from "@/features/reservation";
import { useICUTranslation } from "@tarvik/i18n/icuTranslator";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";
import { Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  reservation: Reservation;
  hasSeparator?: boolean;
}

/** Shows the code for the counter, as a picture if the store can scan it. */
export function ReservationCheckInCode({ reservation, hasSeparator }: Props) {
  const { t } = useICUTranslation();
  const { store, pin, reservationCode, checkInMethod } = reservation;
  if (isLocker(checkInMethod)) return null;
  if (store && isUPSStore(store)) {
    return (
      <LabeledCode hasSeparator={hasSeparator} label={reservationCode}>
        <Barcode value={reservationCode} maxWidth={288} height={74} />
      </LabeledCode>
    );
  }
  if (!isManualCICO(reservation) || !pin) {
    // If there is no code to scan, the store finds the booking by this one.
    const title = t("cmp.completedReservationInfo.bookingCode");
    return (
      <ReservationSummaryListItem title={title}>
        <Title5 role="none" selectable>
          {reservationCode}
        </Title5>
      </ReservationSummaryListItem>
    );
  }
  return (
    <LabeledCode
      hasSeparator={hasSeparator}
      label={t("cmp.reservationSummary.reservationSummaryList.reservationCheckInCode.pin", { pin })}
    >
      {/* This page has no larger code to open, so this one must be large enough for scanners. */}
      <BookingQRCode reservation={reservation} size={220} utmSource="simplified-booking-details" />
    </LabeledCode>
  );
}

interface LabeledCodeProps {
  label?: string | null;
  hasSeparator?: boolean;
  children: ReactNode;
}

function LabeledCode({ label, hasSeparator, children }: LabeledCodeProps) {
  useBrightScreen(useIsScreenFocused());
  return (
    <ReservationSummaryListItem hasSeparator={hasSeparator}>
      <View style={tw`items-center self-center rounded-xl bg-white px-5 py-4`}>
        {children}
        <Title5 role="none" selectable style={tw`mt-2 text-center`}>
          {label}
        </Title5>
      </View>
    </ReservationSummaryListItem>
  );
}
